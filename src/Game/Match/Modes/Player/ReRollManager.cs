using Engine;

namespace Game.Match.Modes;

public sealed class ReRollManager : Component
{
    public static ReRollManager? Instance { get; private set; } = default!;
    public event Action<PlayerRoundState, bool>? OnReRollStateUpdated { add { } remove { } }
    public event Action<int>? OnRemainingReRollUpdate { add { } remove { } }
    public void ReRollPressed() { }
    public bool IsReRollEnabled() => default!;
}
