using Engine;

namespace Game.Match.Phases;

public sealed class UIAnimationController : Component
{
    public void PlayEntry() { }
    public void PlayExit() { }
}
