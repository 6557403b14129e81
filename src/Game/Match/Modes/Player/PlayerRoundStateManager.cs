using Foundation.Core;

namespace Game.Match.Modes;

public sealed class PlayerRoundStateManager : SceneSingleton<PlayerRoundStateManager>
{
    public IPlayerRoundStateHandler PlayerRoundStateHandler { get; private set; } = default!;
}
