using Engine;
using Game.Footballers;
using Rules.Footballers;

namespace Game.Packs;

/// <summary>One thing that a pack or a prize has brought.</summary>
public interface IGachaCardData
{
    /// <summary>The name of its wallet product.</summary>
    string ProductId { get; set; }

    /// <summary>The product's type in words.</summary>
    string ProductType { set; }

    int Amount { get; set; }

    /// <summary>How much is made of it when it is revealed.</summary>
    CardRarity Rarity { get; }
}

/// <summary>What a pack has brought, in the order in which it is revealed.</summary>
public sealed record GachaPackRewards(IReadOnlyList<IGachaCardData> Rewards);

/// <summary>Anything but footballers.</summary>
public sealed class CurrencyGachaCardData : IGachaCardData
{
    public string ProductId { get; set; } = "";
    public string ProductType { get; set; } = "";
    public int Amount { get; set; }

    /// <summary>The content key of its picture.</summary>
    public string SpriteAssetKey { get; set; } = "";

    public CardRarity Rarity => ProductId == "cash" ? CardRarity.Epic : CardRarity.Common;
}

public sealed class FootballerGachaCardData : IGachaCardData
{
    public string ProductId { get; set; } = "";
    public string ProductType { get; set; } = "";
    public int Amount { get; set; }

    /// <summary>The player needs no more of these cards: coins have replaced them.</summary>
    public bool IsDuplicate { get; set; }

    public long CoinsRefund { get; set; }

    /// <summary>The player has never had a card of him before.</summary>
    public bool IsNew { get; set; }

    public Color RarityTextColor { get; set; }
    public FootballerData FootballerData { get; set; } = null!;

    public CardRarity Rarity => Footballer.GetRarity();
    public int Level => Footballer.GetLevelFromWallet();

    /// <summary>Towards his next level.</summary>
    public int CardAmount => Footballer.CardsForNextLevel;

    /// <summary>Cards that his next level takes; 0 when there is none.</summary>
    public int RequiredCardAmount => Footballer.IsAtMaxLevel ? 0 : Footballer.RequiredCardAmount;

    /// <summary>"goalkeeper", "defender", "midfielder" or "forward".</summary>
    public string Type => Footballer.GetFootballerInfoEntity().Type;

    private Footballer Footballer => FootballerData.Footballer;
}
