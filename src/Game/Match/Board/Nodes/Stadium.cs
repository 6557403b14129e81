using Engine;

namespace Game.Match.Board;

public sealed class Stadium : Component
{
    public NodeController NodeController { get; private set; } = default!;
    public BoxCollider OpponentGoalAreaCollider { get; private set; } = default!;
    public BoxCollider LocalGoalAreaCollider { get; private set; } = default!;
}
