using Engine;

namespace Game.Match.Phases;

/// <summary>The countdowns of a match. They outlive it, and stand still between matches.</summary>
public sealed class TimeBridge : Component
{
    public SpecializedTimeSource PreparationTimer { get; private set; } = null!;

    /// <summary>Ends when the last seconds of the preparation begin.</summary>
    public SpecializedTimeSource PreparationTimeOut { get; private set; } = null!;

    public SpecializedTimeSource ResolutionTimer { get; private set; } = null!;

    protected override void OnCreated() => (PreparationTimer, PreparationTimeOut, ResolutionTimer) = (AddTimer(), AddTimer(), AddTimer());

    private SpecializedTimeSource AddTimer()
    {
        var timer = Owner.AddComponent<SpecializedTimeSource>();
        // The server doesn't wait for slow machines.
        timer.maxDeltaTime = Time.MaximumStep;
        timer.ToggleTimer(false);
        return timer;
    }
}
