namespace Rules.Footballers;

public enum CardRarity
{
    Common,
    Rare,
    Epic,
    Legendary,
}

public static class CardsUtils
{
    /// <summary>By the name that tables use.</summary>
    public static IReadOnlyDictionary<string, CardRarity> StringToCardRarity { get; } = new Dictionary<string, CardRarity>
    {
        ["common"] = CardRarity.Common,
        ["rare"] = CardRarity.Rare,
        ["epic"] = CardRarity.Epic,
        ["legendary"] = CardRarity.Legendary,
    };

    /// <summary>What cards print for the type that tables name.</summary>
    public static IReadOnlyDictionary<string, string> AbbreviateCardType { get; } = new Dictionary<string, string>
    {
        ["goalkeeper"] = "GK",
        ["defender"] = "DF",
        ["forward"] = "FW",
        ["midfielder"] = "MF",
    };
}
