using LocalServer.Connections;

namespace LocalServer.Matches;

/// <summary>A player looks for a match.</summary>
internal sealed class Search(Session session, bool wantsBot, int timesLeft = 0)
{
    private readonly TaskCompletionSource found = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public Session Session => session;

    /// <summary>The player's screen shows an invented opponent already.</summary>
    public bool WantsBot => wantsBot;

    /// <summary>So many opponents have gone before a match began.</summary>
    public int TimesLeft => timesLeft;

    /// <summary>He has neither gone nor begun another search.</summary>
    public bool IsOn => session.Search == this && session.Connection.Session == session;

    /// <summary>Ends when another search has found this one.</summary>
    public Task Found => found.Task;

    public void Find() => found.SetResult();
}
