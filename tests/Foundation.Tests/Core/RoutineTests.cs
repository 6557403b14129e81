/*
 * Checks time-outs and routines by letting the loop run for stretches of time and noting in heard
 * what has happened, in order.
 */
using System.Collections;
using Engine;
using Foundation.Core;

namespace Foundation.Tests.Core;

public class RoutineTests : CoreStage, TimeOutListener
{
    private readonly List<string> heard = [];

    void TimeOutListener.OnTimeOut(string timeoutId) => heard.Add(timeoutId);

    [Fact]
    public void ATimeOutCountsFromItsLatestStartAndStandsStillWithTheMasterClock()
    {
        var timeOut = new TimeOut("late");
        timeOut.SetComponent(TimeManager.Instance);
        timeOut.SetTimeOutListener(this);
        timeOut.SetTimeOutSeconds(1);
        timeOut.StartTimeOut();
        Wait(0.7);
        // Counting begins anew: after another 0.7 s the first start is 1.4 s ago, but only 0.7 s
        // count. The 2 s of the pause add nothing, and the last 0.5 s bring it to 1.2 s, past the
        // limit of 1.
        timeOut.StartTimeOut();
        Wait(0.7);
        TimeManager.Instance.MasterSource!.Pause();
        Wait(2);
        TimeManager.Instance.MasterSource.Resume();
        Assert.Empty(heard);
        Wait(0.5);
        Assert.Equal(["late"], heard);
    }

    [Fact]
    public void ARoutineEndsWithItsOwnerAndWhoWaitsForItGoesOn()
    {
        var owner = new SceneObject().AddComponent<BehaviourEvents>();
        var endless = RoutineSurrogate.StartRoutine(Endless(), owner)!;
        endless.OnRoutineFinishedEvent = () => heard.Add("ended");
        var stopped = RoutineSurrogate.StartRoutine(Endless());
        RoutineSurrogate.StartRoutine(WaitFor(endless));
        Wait(0.1);
        RoutineSurrogate.StopAndClear(ref stopped);
        Assert.Null(stopped);
        Assert.True(endless.IsRunning);
        // Ends the routine with its owner; the finished event comes first, then whoever yields on
        // the routine continues.
        owner.Owner.Destroy();
        Wait(0.1);
        Assert.Equal((true, "ended, went on"), (endless.IsCompleted, string.Join(", ", heard)));
    }

    private static IEnumerator Endless()
    {
        while (true) yield return null;
    }

    private IEnumerator WaitFor(Routine other)
    {
        yield return other;
        heard.Add("went on");
    }

    /// <summary>
    /// The condition is never met, so the loop runs until the limit.
    /// </summary>
    private void Wait(double seconds) => Loop.RunUntil(() => false, limit: seconds);
}
