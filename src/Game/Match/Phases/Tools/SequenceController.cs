using Engine;

namespace Game.Match.Phases;

public sealed class SequenceController : Component
{
    public TimelinePlayer Director { get; private set; } = default!;
    public void PlayEnter() { }
    public void PlayExit() { }
    public void Stop() { }
    public void SetGenericBinding(string targetTrackName, SceneObject bindingObject) { }
}
