using Rules.Matches;
using Zelmora.Gameplay.UserProto;

namespace LocalServer.Matches;

/// <summary>One side of a match and who plays it.</summary>
internal sealed class Seat(Contestant contestant, MatchPlayer player, Bot? bot)
{
    private MatchLink? link;

    public string AccountId => contestant.AccountId;
    public MatchPlayer Player => player;

    /// <summary>Null for people.</summary>
    public Bot? Bot => bot;

    public bool HasEntered { get; set; }
    public bool HasLeft { get; set; }

    /// <summary>He has done something in this round's preparation: his pitch is on the screen.</summary>
    public bool HasActed { get; set; }

    /// <summary>He has seen the round to its end.</summary>
    public bool HasWatched { get; set; }

    /// <summary>False when somebody sits here already.</summary>
    public bool Take(MatchLink client) => bot is null && Interlocked.CompareExchange(ref link, client, null) is null;

    public Task SendAsync(FromServer message) => link?.SendAsync(message) ?? Task.CompletedTask;

    public void Close() => link?.Dispose();
}
