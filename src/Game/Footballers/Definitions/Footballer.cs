using System.Globalization;
using Engine;
using Foundation.Config;
using Foundation.Economy;
using Rules.Footballers;
using Rules.Tables;

namespace Game.Footballers;

/// <summary>
/// One footballer of the game; its class is the position. Nothing that play changes is kept here: level, cards and ownership
/// are read from the wallet, numbers from the tables, afresh each time.
/// </summary>
public abstract class Footballer : DataAsset
{
    private const string LevelProperty = "level", CardsProperty = "cards", Coin = "coin";

    /// <summary>The key in the tables, in decks and towards the server.</summary>
    [Serialized] public int Id { get; set; }

    /// <summary>The footballer's product in the wallet.</summary>
    [Serialized] public string ProductName { get; set; } = "";

    /// <summary>The portrait on cards.</summary>
    [Serialized] public virtual Picture? Icon { get; set; }

    /// <summary>The footballer of the pitch; null: the one that all share, in his own looks.</summary>
    [Serialized] public virtual Template? ModelTemplate { get; set; }

    public bool IsAtMaxLevel => GetLevelFromWallet() >= GetFootballerMaxUpgradeLevel();

    public int CurrentCardAmount => (int)WyxHelper.GetProductPropertyValueInWallet(GetFootballerInfoEntity().ProductId, CardsProperty);

    /// <summary>Those that count towards his next level: with the first one he joins.</summary>
    public int CardsForNextLevel => IsOwned() ? CurrentCardAmount : Math.Max(0, CurrentCardAmount - 1);

    /// <summary>Cards that the next level takes.</summary>
    public int RequiredCardAmount => (int)WyxHelper.GetTransactionProperty(NextUpgrade, CardsProperty);

    /// <summary>Coins that the next level takes.</summary>
    public int Cost => (int)WyxHelper.GetTransactionCostProductAmount(Coin, NextUpgrade);

    /// <summary>0 when no cards are needed.</summary>
    public float GetCardProgress => RequiredCardAmount == 0 ? 0 : (float)CurrentCardAmount / RequiredCardAmount;

    private string NextUpgrade => GetTransactionID(GetFootballerInfoEntity().ProductId, GetNextLevelFromWallet());

    public FootballerInfoEntity GetFootballerInfoEntity() => ConfigurationService.Get<FootballerInfo>()[Id];

    public FootballerStat? GetFootballerStat(int level) =>
        ConfigurationService.Get<FootballerStats>().GetValueOrDefault(new FootballerStats.Key(Id, level));

    internal FootballerStat RequireFootballerStat(int level) =>
        GetFootballerStat(level) ?? throw new InvalidOperationException($"FootballerStats has no level {level} of footballer {Id}.");

    public FootballerStat? GetLocalFootballerStat() => GetFootballerStat(GetLevelFromWallet());

    /// <summary>No higher than the content in force goes: he may have been upgraded with other content.</summary>
    public int GetLevelFromWallet() => Math.Clamp((int)WyxHelper.GetProductPropertyValueInWallet(ProductName, LevelProperty), 1, GetFootballerMaxUpgradeLevel());

    public int GetNextLevelFromWallet() => Math.Min(GetLevelFromWallet() + 1, GetFootballerMaxUpgradeLevel());

    public bool IsOwned() => (int)WyxHelper.GetProductPropertyValueInWallet(
        ProductName, ConfigurationService.Get<ProductsExtension>()[ProductName].UnlockedProperty ?? "") > 0;

    public bool IsUpgradeAvailable() =>
        WyxHelper.GetProductAmountInWallet(Coin) >= Cost && HasEnoughCardsToUpgrade() && !IsAtMaxLevel && CurrentCardAmount != 0;

    /// <summary>True when every card held came with the last transaction.</summary>
    public bool IsNew(long lastTransactionAmount) => !IsOwned() && lastTransactionAmount == CurrentCardAmount;

    public CardRarity GetRarity() => CardsUtils.StringToCardRarity[GetFootballerInfoEntity().Rarity];

    internal int GetFootballerMaxUpgradeLevel() =>
        ConfigurationService.Get<FootballersMaxUpgradeLevels>()[GetFootballerInfoEntity().ProductId].MaxUpgradeLevel;

    internal bool HasEnoughCardsToUpgrade() => CardsForNextLevel >= RequiredCardAmount;

    internal static string GetTransactionID(string itemId, int level) => string.Create(CultureInfo.InvariantCulture, $"{itemId}_upgrade_level_{level}");
}

public sealed class GoalKeeper : Footballer;
public sealed class Defender : Footballer;
public sealed class MidFielder : Footballer;
public sealed class Forward : Footballer;
