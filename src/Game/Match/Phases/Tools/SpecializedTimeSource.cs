using Foundation.Core;

namespace Game.Match.Phases;

public sealed class SpecializedTimeSource : TimeSource
{
    public Action? OnTimesUp { get; set; } = default!;
    public Action<float>? OnTimeUpdate { get; set; } = default!;
    public float Duration { get; private set; } = default!;
    public float RemainingTime { get; private set; } = default!;
    public void Initialize(int seconds) { }
    public void ToggleTimer(bool active) { }
}
