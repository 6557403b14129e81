namespace Game.Accounts;

/// <param name="onCloseCallback">The close button was pressed.</param>
/// <param name="credits">Names by section, in the order in which they are shown.</param>
public sealed class CreditsWindowData(Action onCloseCallback, IReadOnlyDictionary<string, List<string>> credits)
{
    public Action OnCloseCallback { get; } = onCloseCallback;

    public IReadOnlyDictionary<string, List<string>> Credits { get; } = credits;
}
