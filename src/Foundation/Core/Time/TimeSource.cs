using Engine;

namespace Foundation.Core;

/// <summary>A clock of its own: it can stand still, run slower or faster, and never counts more than a fixed step a frame.</summary>
public class TimeSource : Component
{
    [Serialized] public float maxDeltaTime = 1f / 12;
    [Serialized] public float fixedDeltaTime = 0.02f;

    private readonly Signal onPause = Signal.CreateVoid();
    private readonly Signal onResume = Signal.CreateVoid();
    private readonly Queue<SloMoEffect> sloMoEffects = new(8);

    // Doubles: single precision would jitter after some hours.
    private double lastPauseTime;
    private double totalPauseTime;
    private double realTime;
    private double totalTime;
    private float deltaTime;
    private float timeMultiplier = 1;
    private int pauseCounter;
    private bool lockPause;
    private float sloMoBeginTimeMult = 1;
    private double sloMoEndTime;
    private float sloMoEndTimeMult = 1;

    private readonly record struct SloMoEffect(double StartTime, float Duration, float Begin, float Delta, EaseFunction EaseFunc);

    /// <summary>Scaled seconds since the last reset.</summary>
    public float TotalTime => (float)totalTime;

    public float DeltaTime => IsPaused ? 0 : deltaTime;

    public float TimeMultiplier
    {
        get => IsPaused ? 0 : timeMultiplier;
        set
        {
            timeMultiplier = Math.Max(value, 0);
            if (!IsMaster) return;
            Engine.Time.Scale = timeMultiplier;
            Engine.Time.FixedStep = fixedDeltaTime * timeMultiplier;
        }
    }

    public bool IsPaused => pauseCounter > 0;

    public bool IsPlayingSloMo => sloMoEffects.Count > 0;

    public bool IsMaster => TimeManager.Instance?.MasterSource == this;

    /// <summary>Counts: each pause wants a resume of its own.</summary>
    public void Pause()
    {
        if (pauseCounter == 0 && !lockPause)
        {
            lockPause = true;
            lastPauseTime = Engine.Time.RealNow;
            if (IsMaster)
            {
                Engine.Time.Scale = 0;
                TimeManager.Instance.onGamePaused.Invoke();
            }
            onPause.Invoke();
            lockPause = false;
        }
        pauseCounter++;
    }

    public void Resume()
    {
        if (--pauseCounter != 0) return;
        totalPauseTime += Engine.Time.RealNow - lastPauseTime;
        if (IsMaster)
        {
            Engine.Time.Scale = timeMultiplier;
            TimeManager.Instance.onGameResumed.Invoke();
        }
        onResume.Invoke();
    }

    public void ResetTime()
    {
        lastPauseTime = realTime = Engine.Time.RealNow;
        totalPauseTime = totalTime = deltaTime = 0;
        timeMultiplier = 1;
    }

    public void PlaySloMo(float endTimeMultiplier, float duration) => PlaySloMo(endTimeMultiplier, duration, Easing.EaseNone);

    public void PlaySloMo(float endTimeMultiplier, float duration, EaseFunction easeFunction) =>
        PlaySloMo(timeMultiplier, endTimeMultiplier, duration, easeFunction);

    public void PlaySloMo(float startTimeMultiplier, float endTimeMultiplier, float duration, EaseFunction easeFunction)
    {
        sloMoEffects.Clear();
        QueueSloMo(startTimeMultiplier, endTimeMultiplier, duration, easeFunction);
    }

    public void QueueSloMo(float endTimeMultiplier, float duration) => QueueSloMo(endTimeMultiplier, duration, Easing.EaseNone);

    public void QueueSloMo(float endTimeMultiplier, float duration, EaseFunction easeFunction) =>
        QueueSloMo(IsPlayingSloMo ? sloMoEndTimeMult : timeMultiplier, endTimeMultiplier, duration, easeFunction);

    /// <summary>Begins when the effects before it have ended.</summary>
    public void QueueSloMo(float startTimeMultiplier, float endTimeMultiplier, float duration, EaseFunction easeFunction)
    {
        var start = IsPlayingSloMo ? sloMoEndTime : realTime;
        if (!IsPlayingSloMo) sloMoBeginTimeMult = timeMultiplier;
        sloMoEffects.Enqueue(new SloMoEffect(start, duration, startTimeMultiplier, endTimeMultiplier - startTimeMultiplier, easeFunction));
        sloMoEndTime = start + duration;
        sloMoEndTimeMult = endTimeMultiplier;
    }

    /// <summary>Back to the speed from before, unless the effects had ended.</summary>
    public void StopSloMo()
    {
        sloMoEffects.Clear();
        if (realTime < sloMoEndTime) TimeMultiplier = sloMoBeginTimeMult;
    }

    /// <summary>Counts what has passed since the last time; the manager asks each frame.</summary>
    public void UpdateTime()
    {
        if (IsPaused) return;
        var now = Engine.Time.RealNow - totalPauseTime;
        deltaTime = timeMultiplier * (float)Math.Min(now - realTime, maxDeltaTime);
        totalTime += deltaTime;
        realTime = now;
        if (timeMultiplier > 0) UpdateSloMo();
    }

    protected override void OnActivated() => TimeManager.Instance?.AddSource(this);

    protected override void OnDeactivated() => TimeManager.Instance?.RemoveSource(this);

    private void UpdateSloMo()
    {
        if (!sloMoEffects.TryPeek(out var effect)) return;
        var elapsed = (float)Math.Max(realTime - effect.StartTime, 0);
        // Easing divides by the duration.
        TimeMultiplier = effect.Duration > 0
            ? effect.EaseFunc(Math.Min(elapsed, effect.Duration), effect.Begin, effect.Delta, effect.Duration)
            : effect.Begin + effect.Delta;
        if (elapsed < effect.Duration) return;
        sloMoEffects.Dequeue();
        if (!IsPlayingSloMo) TimeMultiplier = sloMoEndTimeMult;
    }
}
