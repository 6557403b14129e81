/*
 * Opens the window that closes a match and checks its rewards, its title, its way out and its
 * report button. Every test goes through Open, which gives the window callbacks that count into
 * exits and reports, and Find reaches the controls by their path. The loop of GameWindows has to
 * run between a click and an effect that takes time.
 */
using Engine;
using Game.Accounts;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Progression;
using Game.Tests.App;

namespace Game.Tests.Match;

public sealed class MatchEndWindowTests : IDisposable
{
    private readonly GameWindows windows = new();
    private int reports, exits;

    public void Dispose() => windows.Dispose();

    [Theory]
    [InlineData(5_000_000_000, -12, 4_000_000_000, "+5000000000", "-12", "+4000000000")]
    [InlineData(0L, 0, 0, "+0", "+0", "+0")]
    [InlineData(null, 0, 0, "+0", "+0", "+0")]
    public void RewardsAreShownWhole(long? coins, int trophies, uint points, params string[] shown)
    {
        // No coins means no reward at all, and the window must then show zeros. Five thousand
        // million coins do not fit an int and four thousand million points fit only an unsigned
        // one, so narrowing would spoil the text. A loss of trophies keeps its minus and gets no
        // plus.
        var window = Open(MatchResultType.Win, coins is null ? null : new MatchRewardCollectedResult { Coins = coins.Value, Trophies = trophies, PrizeRoadPoints = points });
        Assert.Equal(shown, ((string[])["Coins", "Trophies", "Boots"]).Select(name => Find<Label>(window, $"Content/Rewards/Won/{name}/Text").Text));
    }

    [Theory]
    [InlineData(MatchResultType.Win, "Victory")]
    [InlineData(MatchResultType.Lose, "Defeat")]
    [InlineData(MatchResultType.Draw, "Draw")]
    public void TheButtonLeavesTheMatchOnceTheWindowHasGone(MatchResultType result, string scarf)
    {
        var window = Open(result, null);
        Assert.Equal(scarf, Assert.Single(Find<MatchEndTitleView>(window, "Content/Title").Owner.Children, child => child.ActiveSelf).Name);
        Find<Button>(window, "Content/Continue").Click();
        // The click alone must not leave the match: the exit is called later, once the window has
        // gone, and within 3 seconds.
        Assert.Equal(0, exits);
        Assert.True(windows.Loop.RunUntil(() => exits > 0, 3));
    }

    [Fact]
    public void APlayerIsReportedOnceAtMost()
    {
        var window = Open(MatchResultType.Lose, null);
        var (toggle, send) = (Find<Toggle>(window, "Content/ReportToggle"), Find<Button>(window, "Content/Report/Send"));
        toggle.IsOn = true;
        windows.Loop.Step();
        // Both clicks come without a step of the loop between them, so the first has to bar the
        // second at once and hide the toggle as well.
        send.Click();
        send.Click();
        Assert.Equal((1, false), (reports, toggle.Owner.ActiveSelf));
    }

    private static T Find<T>(MatchEndWindow window, string path) where T : class => window.Owner.Find(path)!.GetComponent<T>()!;

    private MatchEndWindow Open(MatchResultType result, MatchRewardCollectedResult? reward) => windows.Open<MatchEndWindow>(window => window.SetupAsync(new MatchEndWindowData(
        () => { }, () => exits++, () => reports++, new UserProfileData(), new UserProfileData(), result, new MatchRewardResult(true, reward))));
}
