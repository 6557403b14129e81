/*
 * Checks the footballer window: its upgrade button, back key and keeper view. Data builds what the
 * window shows and counts its callbacks in closed and upgraded. The numbers depend on the level,
 * so the labels found by Texts reveal which data is on display.
 */
using Engine;
using Game.Footballers;
using Game.Tests.App;

namespace Game.Tests.Footballers;

public sealed class FootballerInfoWindowTests : IDisposable
{
    private readonly GameWindows windows = new();
    private int closed, upgraded;

    public void Dispose() => windows.Dispose();

    /// <summary>
    /// Level 1 shows 13 and 31, level 2 shows 16 and 32; 20 and 40 stay. The bonus of 3 and 1 is
    /// just that step. canUpgrade also sets the cards needed, to 10 or 0.
    /// </summary>
    private FootballerInfoWindowData Data(int level, bool canUpgrade, string type = "forward", bool isMaxLevel = false) => new()
    {
        CardViewData = new FootballerCardViewData
        {
            FootballerName = "Marlo", Level = level, EnergyCost = 3, FootballerType = type, Rarity = "epic", Country = "FR", IsOwned = true, Icon = null, Flag = null,
            FootballerCardStats = new FootballerCardStatsViewData(10 + 3 * level, 20, 30 + level, 40),
        },
        CardBonusViewData = new FootballerCardStatsViewData(3, 0, 1, 0),
        CardsInDeck = 12, CardsNeeded = canUpgrade ? 10 : 0, UpgradeCoins = 1500, CanUpgrade = canUpgrade, IsMaxLevel = isMaxLevel, IsGoalKeeper = type == "goalkeeper",
        OnCloseCallback = () => closed++,
        OnUpgradeCallback = () => upgraded++,
    };

    /// <summary>
    /// Reads the labels anew at each call, so a wait for changing text has to call it every time.
    /// </summary>
    private static string[] Texts(FootballerInfoWindow window) => [.. window.Owner.GetComponentsInChildren<Label>().Select(label => label.Text)];

    [Fact]
    public void EachPressBuysOneLevelAndOnlyNewDataAllowTheNext()
    {
        var window = windows.Open<FootballerInfoWindow>(w => w.SetupAsync(Data(1, canUpgrade: true)));
        var button = window.GetUpgradeButton();
        Assert.Contains("1500", Texts(window));
        button.Click();
        button.Click();
        // The first press locks the button, so the second buys nothing.
        Assert.Equal((1, false), (upgraded, button.IsInteractable));

        // Refused: everything stays, and he may try again.
        window.ShowInfo(Data(1, canUpgrade: true));
        Assert.True(button.IsInteractable);
        Assert.Contains("13", Texts(window));
        button.Click();

        var ended = 0;
        // Subscribed before UpdateInfo starts the animation, so that its end cannot be missed.
        window.OnUpgradeAnimationEnded += () => ended++;
        window.UpdateInfo(Data(2, canUpgrade: false));
        Assert.True(windows.Loop.RunUntil(() => ended == 1, limit: 5));
        // The pattern keeps one reading of the labels, so 16 and 32 must stand there at the same
        // moment.
        Assert.True(windows.Loop.RunUntil(() => Texts(window) is var texts && texts.Contains("16") && texts.Contains("32"), limit: 2));
        Assert.Equal((2, false), (upgraded, button.IsInteractable));
        // The new data still carries a bonus of 3, but without a possible upgrade it is not shown.
        Assert.DoesNotContain("+3", Texts(window));
    }

    [Fact]
    public void TheBackKeyIsTheCloseButton()
    {
        var window = windows.Open<FootballerInfoWindow>(w => w.SetupAsync(Data(1, canUpgrade: true)));
        Assert.True(window.TryCustomBackButtonBehaviour());
        window.GetCloseButton().Interactable = false;
        // With the close button locked, the key still counts as handled but closes nothing: closed
        // stays at 1.
        Assert.True(window.TryCustomBackButtonBehaviour());
        Assert.Equal(1, closed);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AKeeperOnlyBlocksAndIsForSaleWhileHeCanGetBetter(bool isMaxLevel)
    {
        var window = windows.Open<FootballerInfoWindow>(w => w.SetupAsync(Data(1, canUpgrade: !isMaxLevel, "goalkeeper", isMaxLevel)));
        Assert.Equal(!isMaxLevel, window.GetUpgradeButton().Owner.ActiveInHierarchy);
        // A keeper has exactly one stats view. Of the four numbers 13, 20, 31 and 40 its labels
        // show only 31, the third.
        Assert.Equal("31", Assert.Single(window.Owner.GetComponentsInChildren<FootballerInfoStatsView>()).Owner.GetComponentsInChildren<Label>().Select(label => label.Text).Intersect(["13", "20", "31", "40"]).Single());
    }
}
