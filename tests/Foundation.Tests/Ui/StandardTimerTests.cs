/*
 * Checks the countdown of StandardTimer through its tick and end callbacks and the text of its
 * label. Each test makes its own loop, starts a timer and lets time pass. The sleep test replaces
 * the loop's UtcNow, so wall time moves apart from the loop's steps.
 */
using Engine;
using Foundation.Ui;

namespace Foundation.Tests.Ui;

public class StandardTimerTests
{
    private readonly List<string> heard = [];

    private StandardTimer NewTimer(out Label label)
    {
        var owner = new SceneObject("timer");
        label = owner.AddComponent<Label>();
        return owner.AddComponent<StandardTimer>().With("timerText", label);
    }

    /// <summary>
    /// A length of 0 still reports 0 and then the end. For 1.1 seconds there are four ticks showing
    /// 1, then 0 and a single end, although the run goes on to 2 seconds.
    /// </summary>
    [Theory]
    [InlineData(0, "0,end")]
    [InlineData(1.1, "1,1,1,1,0,end")]
    public void TicksFourTimesASecondAndEndsOnce(double seconds, string expected)
    {
        using var loop = new GameLoop();
        var timer = NewTimer(out var label);
        timer.StartTimer(seconds, () => heard.Add("end"), shown => heard.Add($"{shown}"));
        loop.RunUntil(() => false, limit: 2, step: 0.02);
        Assert.Equal(expected, string.Join(",", heard));
        Assert.Equal("0s", label.Text);
    }

    [Fact]
    public void ACountdownGoesOnWhileTheComputerSleeps()
    {
        using var loop = new GameLoop();
        var now = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        loop.Clock.UtcNow = () => now;
        NewTimer(out var label).StartTimer(3600);
        loop.Step();
        loop.Step();
        // Only this line moves the wall clock. 3600 seconds less 50 minutes leave 600, shown as
        // 10m 00s, while the loop itself has seen less than a second.
        now = now.AddMinutes(50);
        loop.RunUntil(() => false, limit: 0.5, step: 0.1);
        Assert.Equal("10m 00s", label.Text);
    }

    [Fact]
    public void AnotherStartOrACancelSilencesTheRunningCountdown()
    {
        using var loop = new GameLoop();
        var timer = NewTimer(out var label);
        timer.StartTimer(0.5, () => heard.Add("old"));
        loop.Step();
        // The second start has to drop the first one's callback. The cancel comes from inside the
        // tick for 0, which precedes the end, and must still hold the end back.
        timer.StartTimer(0.5, () => heard.Add("new"), shown => { if (shown == 0) timer.Cancel(); });
        loop.RunUntil(() => false, limit: 2, step: 0.1);
        Assert.Empty(heard);

        timer.ChangeFormatter(new StringTimeSpecialFormatter("in {0}"));
        timer.StartTimer(9.0);
        loop.Step();
        loop.Step();
        Assert.Equal("in 09s", label.Text);
        // Two seconds pass on an inactive object and the label keeps its text, so the countdown no
        // longer writes to it.
        timer.Owner.SetActive(false);
        loop.RunUntil(() => false, limit: 2, step: 0.1);
        Assert.Equal("in 09s", label.Text);
    }
}
