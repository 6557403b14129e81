/*
 * Checks that the preparation timer counts the seconds that pass in the loop and not its frames.
 */
using Engine;
using Game.Match.Phases;

namespace Game.Tests.Match;

public class CountdownTests
{
    /// <summary>The server's time does, too.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(5)]
    public void TheCountdownRunsAsFastOnASlowMachine(int framesPerSecond)
    {
        using var loop = new GameLoop();
        var countdown = new SceneObject("Times").AddComponent<TimeBridge>().PreparationTimer;
        loop.Step();
        countdown.Initialize(35);
        countdown.ResetTime();
        countdown.ToggleTimer(true);
        // 600 steps of 1/60 s or 50 of 0.2 s: both are 10 s, so 35 - 10 = 25 remain.
        for (var frame = 0; frame < 10 * framesPerSecond; frame++) loop.Step(1.0 / framesPerSecond);
        Assert.Equal(25, countdown.RemainingTime, 0.3f);
    }
}
