using Foundation.Core;

namespace Game.Match.Modes;

public sealed class ReRollManager : SceneSingleton<ReRollManager>
{
    public event Action<PlayerRoundState, bool>? OnReRollStateUpdated { add { } remove { } }
    public event Action<int>? OnRemainingReRollUpdate { add { } remove { } }
    public void ReRollPressed() { }
    public bool IsReRollEnabled() => default!;
}
