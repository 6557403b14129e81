/*
 * Shows the window of one made-up footballer who can be upgraded. Each upgrade calls Data again
 * with new numbers and gives the result to the window that is already open. Nothing is stored:
 * level and cards live only in the arguments that the upgrade callback has captured.
 */
using Engine;
using Game.Footballers;

namespace Desktop;

public sealed class FootballerSample() : WindowSample<FootballerInfoWindow>("Footballer")
{
    /// <summary>
    /// 34 cards against 30 allow one upgrade for 300 coins. It leads to level 8 with 4 cards
    /// against 52, where CanUpgrade is false.
    /// </summary>
    protected override Task SetUp(FootballerInfoWindow window) => window.SetupAsync(Data(window, level: 7, cards: 34, needed: 30));

    /// <summary>Each upgrade makes the next one dearer, until it cannot be had.</summary>
    private static FootballerInfoWindowData Data(FootballerInfoWindow window, int level, int cards, int needed) => new()
    {
        CardViewData = new FootballerCardViewData
        {
            FootballerName = "Suvi", Level = level, EnergyCost = 3, FootballerType = "midfielder", Rarity = "rare", Country = "FI", IsOwned = true,
            FootballerCardStats = new FootballerCardStatsViewData(level + 2, level - 1, 5, level),
            Icon = GameLoop.Current.Assets.Load<Picture>("pictures/portraits/suvi").Result, Flag = GameLoop.Current.Assets.Load<Picture>("pictures/flags/FI").Result,
        },
        CardBonusViewData = new FootballerCardStatsViewData(1, 1, 0, 1),
        CardsInDeck = cards, CardsNeeded = needed, UpgradeCoins = needed * 10, CanUpgrade = cards >= needed, IsMaxLevel = level == 12, IsGoalKeeper = false,
        OnCloseCallback = Close,
        OnUpgradeCallback = () => window.UpdateInfo(Data(window, level + 1, cards - needed, needed + 22)),
    };
}
