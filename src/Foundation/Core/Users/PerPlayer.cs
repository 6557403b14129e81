namespace Foundation.Core;

/// <summary>Something that each player has for himself. Several may play in one run: whoever logs in next finds his own.</summary>
/// <param name="begin">What he has at first, such as what was saved of his.</param>
public sealed class PerPlayer<T>(Func<T> begin)
{
    private readonly Dictionary<string, T> values = [];

    /// <summary>That of the player who is logged in. Take it before you await an answer: somebody else may play by then.</summary>
    public T Value
    {
        get
        {
            if (!values.TryGetValue(Player, out var value)) values[Player] = value = begin();
            return value;
        }
        set => values[Player] = value;
    }

    private static string Player => UserService.CurrentUserId ?? "";
}
