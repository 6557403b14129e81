using Engine;

namespace Game.Match.Phases;

public sealed class TimeBridge : Component
{
    public SpecializedTimeSource PreparationTimer { get; private set; } = default!;
    public SpecializedTimeSource PreparationTimeOut { get; private set; } = default!;
    public SpecializedTimeSource ResolutionTimer { get; private set; } = default!;
}
