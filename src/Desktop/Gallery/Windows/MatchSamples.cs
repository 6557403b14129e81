/*
 * Shows the end of a match as a win, a loss and a draw. The abstract class builds the window's
 * data, with the same two players each time, and the derived ones supply only the label, result,
 * score and reward.
 */
using Engine;
using Game.Accounts;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Progression;

namespace Desktop;

public abstract class MatchEndSample(string name, MatchResultType result, int goals, int conceded, MatchRewardCollectedResult? reward) : WindowSample<MatchEndWindow>(name)
{
    protected override Task SetUp(MatchEndWindow window)
    {
        // The score is no part of the window's data. It goes into a ScoreManager on the window's
        // own object, before the setup starts.
        window.Owner.AddComponent<ScoreManager>().OverrideScore(goals, conceded);
        // Without a reward, as in the draw, the first callback is Close; with one it is null.
        return window.SetupAsync(new MatchEndWindowData(
            reward is null ? Close : null, Close, () => { }, Player("Nova", "zuri"), Player("Grim", "ivarok"), result, new MatchRewardResult(reward is not null, reward)));
    }

    private static UserProfileData Player(string name, string face) => new() { UserName = name, ProfilePicture = GameLoop.Current.Assets.Load<Picture>($"pictures/portraits/{face}").Result };
}

public sealed class VictorySample() : MatchEndSample("Victory", MatchResultType.Win, 3, 1, new MatchRewardCollectedResult { Coins = 120, Trophies = 25, PrizeRoadPoints = 25 });

public sealed class DefeatSample() : MatchEndSample("Defeat", MatchResultType.Lose, 0, 2, new MatchRewardCollectedResult { Coins = 36, Trophies = -12, PrizeRoadPoints = 8 });

public sealed class DrawnMatchSample() : MatchEndSample("Drawn match", MatchResultType.Draw, 1, 1, null);
