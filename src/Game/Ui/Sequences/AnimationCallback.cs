using Engine;

namespace Game.Ui;

/// <summary>Passes on the events of its object's animations, whatever plays them.</summary>
public sealed class AnimationCallback : Component
{
    public event Action<string>? Callback;

    public void Trigger(string name) => Callback?.Invoke(name);

    protected override void OnCreated()
    {
        foreach (var sequencer in Owner.GetComponents<AnimationSequencer>()) sequencer.StepEvent += Trigger;
        foreach (var animator in Owner.GetComponents<Animator>()) animator.ClipEvent += Trigger;
    }
}
