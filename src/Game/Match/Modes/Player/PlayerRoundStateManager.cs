using Engine;

namespace Game.Match.Modes;

public sealed class PlayerRoundStateManager : Component
{
    public static PlayerRoundStateManager? Instance { get; private set; } = default!;
    public IPlayerRoundStateHandler PlayerRoundStateHandler { get; private set; } = default!;
}
