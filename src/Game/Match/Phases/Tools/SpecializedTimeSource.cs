using Engine;
using Foundation.Core;

namespace Game.Match.Phases;

/// <summary>Counts down in real time while it is switched on. When its time is up it begins anew.</summary>
public sealed class SpecializedTimeSource : TimeSource
{
    public Action? OnTimesUp { get; set; }

    /// <summary>Told the seconds that are left, each frame.</summary>
    public Action<float>? OnTimeUpdate { get; set; }

    /// <summary>In seconds.</summary>
    public float Duration { get; private set; }

    public float RemainingTime => Duration - TotalTime;

    public void Initialize(int seconds) => Duration = seconds;

    /// <summary>Switched off, it keeps its time.</summary>
    public void ToggleTimer(bool active) => Enabled = active;

    protected override void OnLateFrame()
    {
        OnTimeUpdate.RaiseGuarded(this, RemainingTime);
        if (TotalTime < Duration) return;
        OnTimesUp.RaiseGuarded(this);
        ResetTime();
    }
}
