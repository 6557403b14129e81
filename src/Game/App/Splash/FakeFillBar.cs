/*
 * Moves a slider towards a target in steps of random size and with random pauses. Fill starts one
 * tween, whose completion calls Fill again until the target is reached and the callback runs. Only
 * one tween is held at a time, so each public way to move the bar first kills the running one
 * without completing it, and its callback with it.
 */
using Engine;

namespace Game.App;

/// <summary>A bar that advances in random steps while nobody knows how long it will take.</summary>
public sealed class FakeFillBar : Component
{
    [Serialized] private float chunkFillDuration = 0.4f;
    [Serialized] private float barFakeFillMaxThreshold = 0.9f;
    [Serialized] private float minRandomDelayAmount = 0.1f;
    [Serialized] private float maxRandomDelayAmount = 0.5f;
    [Serialized] private float minRandomFillAmount = 0.05f;
    [Serialized] private float maxRandomFillAmount = 0.2f;
    [Serialized] private Slider slider = null!;

    private Tween? fillTweener;
    /// <summary>
    /// Only the very first step of the component starts without a pause; later fills do not reset
    /// this.
    /// </summary>
    private bool firstIteration = true;

    protected override void OnCreated() => FillBarInstantlyTo(0);

    public void FillBarInstantlyTo(float value)
    {
        KillFilling(complete: false);
        slider.Value = Math.Min(value, 1);
    }

    /// <summary>Fills up to the point where it waits for the real end.</summary>
    public void StartFilling() => FillBarTo(barFakeFillMaxThreshold);

    public void FillBarTo(float value, Action? callback = null)
    {
        KillFilling(complete: false);
        Fill(value, callback);
    }

    public void FillBarTo(float value, bool instant, Action? callback = null)
    {
        if (!instant)
        {
            FillBarTo(value, callback);
            return;
        }
        FillBarInstantlyTo(value);
        callback?.Invoke();
    }

    /// <summary>In one move.</summary>
    public void FillBarNormally(float value, Action? callback = null)
    {
        KillFilling(complete: false);
        fillTweener = Animate(value, callback);
    }

    /// <param name="complete">Jump to the end of the running step.</param>
    public void KillFilling(bool complete) => fillTweener?.Kill(complete);

    private void Fill(float target, Action? callback)
    {
        // The comparison can be exact because the last step is cut to the target itself.
        if (slider.Value == target)
        {
            callback?.Invoke();
            return;
        }
        var delay = firstIteration ? 0 : Chance.Between(minRandomDelayAmount, maxRandomDelayAmount);
        var step = Chance.Between(minRandomFillAmount, maxRandomFillAmount);
        firstIteration = false;
        // From 0.85 with a step of 0.1 and a target of 0.9 the bar goes to 0.9, not 0.95. With the
        // default values the way from 0 to 0.9 takes 5 to 18 steps or so. A target below the
        // present value is reached in a single step back.
        fillTweener = Animate(Math.Min(slider.Value + step, target), () => Fill(target, callback)).SetDelay(delay);
    }

    private Tween Animate(float value, Action? onComplete) =>
        slider.ValueTo(value, chunkFillDuration).OnComplete(onComplete);
}
