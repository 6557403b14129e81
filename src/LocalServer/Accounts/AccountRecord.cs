using System.Text.Json.Serialization;
using Rules.Economy;

namespace LocalServer.Accounts;

/// <summary>All that the server keeps of a player, as it is stored.</summary>
public sealed class AccountRecord
{
    public required string Id { get; init; }
    public string DisplayName { get; set; } = "";

    /// <summary>The client's own settings, by key.</summary>
    public Dictionary<string, string> Settings { get; set; } = [];

    /// <summary>By index: 0 is the player's own, 1 the other side's where both are played on one device.</summary>
    public Dictionary<int, StoredDeck> Decks { get; set; } = [];

    /// <summary>The latest ones, the last at the end.</summary>
    public List<FinishedMatch> Matches { get; set; } = [];

    public int LossesInARow { get; set; }

    /// <summary>What the player has answered, by the number of the question.</summary>
    public Dictionary<int, bool> Consents { get; set; } = [];

    public required AccountState Economy { get; init; }
}

public sealed record StoredDeck(int Goalkeeper, int[] Footballers);

/// <summary>Written by the compiler: to find out at run time how a record is stored would keep the first player waiting.</summary>
[JsonSerializable(typeof(AccountRecord))]
internal sealed partial class AccountJson : JsonSerializerContext;
