using Game.Match.Modes;
using Game.Match.Playback;

namespace Game.Tests.Match;

public class RoundPlaybackTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(7)]
    public void EveryRoundOfAMatchEndsByItsMotionsAndWithItsScore(int stadium)
    {
        using var stage = new MatchStage(stadium, seed: 7);
        while (!stage.Match.IsOver)
        {
            stage.Prepare();
            stage.Loop.Run(RoundEventManager.Instance!.HandleLastReceivedRoundEvents(), limit: 100);
            Assert.Empty(stage.Errors);
            Assert.Equal((stage.Match.Players[0].Goals, stage.Match.Players[1].Goals), (ScoreManager.Instance!.LocalScore, ScoreManager.Instance.OpponentScore));
        }
    }
}
