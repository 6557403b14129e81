/*
 * Checks the fade transitions of a window: their order, exact end values, behaviour when time
 * stands still or the object goes, and the looping variant. The tests set the fields with With,
 * then run a transition directly or through OnUIEnter and OnUIExit of the Plain component. They
 * read the result from the alpha of the CanvasGroup on the same object. Enabled tells whether a
 * transition is running.
 */
using Engine;
using Foundation.Ui;

namespace Foundation.Tests.Ui;

public class TransitionTests
{
    /// <summary>
    /// The smallest window that can enter and leave. It has no drawing order to set.
    /// </summary>
    private sealed class Plain : UIComponent
    {
        public override void SetDrawOrder(int position) { }
    }

    [Fact]
    public void TransitionsOfOneObjectPlayOneAfterAnother()
    {
        using var loop = new GameLoop();
        var owner = new SceneObject("window");
        var window = owner.AddComponent<Plain>();
        owner.AddComponent<CanvasGroup>();
        // The positions in this array are what OrderOf reports: 0 for In, 1 for Out and 2 for
        // Both.
        var fades = new[] { TransitionDirection.In, TransitionDirection.Out, TransitionDirection.Both }
            .Select(direction => owner.AddComponent<UIFadeTransition>().With("direction", direction).With("duration", 0.1f)).ToArray();
        foreach (var fade in fades) fade.Stop();
        var child = new SceneObject("child");
        child.SetParent(owner);
        // This fade is not in the array. If the window waited for its child, OrderOf would find
        // none of the three running and fail.
        child.AddComponent<UIFadeTransition>().Stop();

        // Entering plays In and then Both, and leaving plays Out and then Both. The third one
        // takes part in either.
        Assert.Equal([0, 2], OrderOf(window.OnUIEnter()));
        Assert.Equal([1, 2], OrderOf(window.OnUIExit(true)));

        int[] OrderOf(Task playing)
        {
            List<int> order = [];
            while (!playing.IsCompleted)
            {
                var running = Array.FindIndex(fades, fade => fade.Enabled);
                // Exactly one has to run at each step until the task is done, so neither an
                // overlap nor a pause between two is allowed.
                Assert.Equal(1, fades.Count(fade => fade.Enabled));
                // An index is added only when it changes. The default of -1 lets the first one in,
                // since a running fade has an index of at least 0.
                if (order.LastOrDefault(-1) != running) order.Add(running);
                loop.Step();
            }
            return [.. order];
        }
    }

    /// <summary>The middle values miss the end by a rounding error.</summary>
    [Theory]
    [InlineData(0f, 1f, 1f)]
    [InlineData(0.15f, 0.7f, 0.31f)]
    [InlineData(0.05f, 0.3f, 0.17f)]
    [InlineData(0f, 1f, 0f)]
    public void AFadeGoesThereAndBackAndEnds(float start, float end, float duration)
    {
        using var loop = new GameLoop();
        var owner = new SceneObject("window");
        var group = owner.AddComponent<CanvasGroup>();
        var fade = owner.AddComponent<UIFadeTransition>().With("startValue", start).With("endValue", end).With("duration", duration);
        group.Alpha = start;

        var began = Time.Now;
        loop.Run(fade.Run(invert: false));
        // Compared without a tolerance: the fade has to set the end value itself and not stop at a
        // sum that comes close.
        Assert.Equal(end, group.Alpha);
        // The 0.04 leaves room for the steps of the loop. A duration of 0 has to end too.
        Assert.InRange(Time.Now - began, duration, duration + 0.04);

        // Inverted, the same fade runs from the end value back to the start and is disabled
        // afterwards.
        loop.Run(fade.Run(invert: true));
        Assert.Equal(start, group.Alpha);
        Assert.False(fade.Enabled);
    }

    [Fact]
    public void AFadeStandsStillWithTheClockAndEndsWithItsObject()
    {
        using var loop = new GameLoop();
        var owner = new SceneObject("window");
        var group = owner.AddComponent<CanvasGroup>();
        var fade = owner.AddComponent<UIFadeTransition>();
        var window = owner.AddComponent<Plain>();
        var entering = window.OnUIEnter();
        loop.Step(0.25);
        loop.Step(0.25);
        Time.Scale = 0;
        var alpha = group.Alpha;
        // 2.5 seconds of steps at a scale of 0 must neither move the alpha nor finish the task.
        for (var i = 0; i < 10; i++) loop.Step(0.25);
        Assert.Equal(alpha, group.Alpha);
        Assert.False(entering.IsCompleted);

        owner.Destroy();
        loop.Step();
        // The task is cancelled and not completed, so whoever awaits the window is neither left
        // hanging nor told that it has entered.
        Assert.True(entering.IsCanceled);
    }

    [Fact]
    public void ALoopBeginsAtItsStartAndSwingsToAndFro()
    {
        using var loop = new GameLoop();
        // Inactive until the fields are set, because the loop puts the alpha at its start value on
        // activation. The first value is read before any step.
        var owner = new SceneObject("hint", active: false);
        var group = owner.AddComponent<CanvasGroup>();
        owner.AddComponent<UIFadeLoopTransition>().With("duration", 0.5f).With("startValue", 0.2f);
        owner.SetActive(true);
        List<float> seen = [group.Alpha];
        for (var i = 0; i < 4; i++)
        {
            // Each step is half of the 0.5 second duration: from 0.2 halfway to 1 is 0.6, then 1,
            // and then the same way back.
            loop.Step(0.25);
            seen.Add(MathF.Round(group.Alpha, 3));
        }
        Assert.Equal([0.2f, 0.6f, 1, 0.6f, 0.2f], seen);
    }
}
