/*
 * Checks the game clock against pauses, lost focus and slow motion. The clocks are added to the
 * owner of TimeManager and move with Loop.Step, so the tests read them after chosen frames. App
 * and Time hold static state, which the focus test brings back to normal before it ends.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Tests.Core;

public class TimeSourceTests : CoreStage
{
    [Fact]
    public void AClockStandsStillUntilEveryPauseIsTakenBack()
    {
        var clock = TimeManager.Instance.Owner.AddComponent<TimeSource>();
        Loop.Step();
        Loop.Step();
        var before = clock.TotalTime;
        Assert.True(before > 0);

        clock.Pause();
        clock.Pause();
        clock.Resume();
        for (var i = 0; i < 10; i++) Loop.Step();
        // One of the two pauses is still open, so ten frames add nothing.
        Assert.Equal((before, 0f), (clock.TotalTime, clock.DeltaTime));

        clock.Resume();
        Loop.Step();
        // The frames spent paused are not made up for: the gain stays within one capped frame.
        Assert.InRange(clock.TotalTime - before, 0.001f, clock.maxDeltaTime);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void LosingTheFocusStopsAGameThatDoesNotRunInTheBackground(bool runsInBackground, float speed)
    {
        _ = TimeManager.Instance;
        App.RunsInBackground = runsInBackground;
        Loop.RaiseFocus(false);
        Loop.RaiseFocus(false);
        // The setting counts at the moment the focus goes, so restoring it here leaves the speed
        // as it was.
        App.RunsInBackground = true;
        Assert.Equal(speed, Time.Scale);
        Loop.RaiseFocus(true);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void SlowMotionsFollowOneAnotherAndTheLastSpeedStays()
    {
        var clock = TimeManager.Instance.Owner.AddComponent<TimeSource>();
        Loop.Step();
        clock.PlaySloMo(0.5f, 0.2f);
        clock.QueueSloMo(0.25f, 0.2f);
        var speeds = new List<float>();
        for (var i = 0; i < 60 && clock.IsPlayingSloMo; i++)
        {
            Loop.Step();
            speeds.Add(clock.TimeMultiplier);
        }
        // The speed sinks to 0.5 and on to 0.25 without rising between the two motions.
        Assert.Equal(speeds.OrderDescending(), speeds);
        Assert.Equal(0.25f, clock.TimeMultiplier);

        clock.PlaySloMo(0.5f, 0);
        clock.QueueSloMo(1, 0.1f);
        Assert.True(Loop.RunUntil(() => !clock.IsPlayingSloMo, limit: 5));
        Assert.Equal(1, clock.TimeMultiplier);
    }
}
