/*
 * Maps the words of the tables to rarities and to short position names. Keys match by exact case:
 * "epic" gives Epic, while "Epic" is not found and the indexer throws KeyNotFoundException.
 */
namespace Game.Footballers;

public enum CardRarity { Common, Rare, Epic, Legendary }

/// <summary>The words of the tables for rarities and positions.</summary>
public static class CardsUtils
{
    public static IReadOnlyDictionary<string, CardRarity> StringToCardRarity { get; } = new Dictionary<string, CardRarity>
    {
        ["common"] = CardRarity.Common, ["rare"] = CardRarity.Rare, ["epic"] = CardRarity.Epic, ["legendary"] = CardRarity.Legendary,
    };

    public static IReadOnlyDictionary<string, string> AbbreviateCardType { get; } = new Dictionary<string, string>
    {
        ["goalkeeper"] = "GK", ["defender"] = "DF", ["forward"] = "FW", ["midfielder"] = "MF",
    };
}
