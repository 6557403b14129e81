namespace Engine;

/// <summary>Passes on what its object's animations say on their way: the <see cref="EventStep"/>s of sequencers and the events of clips.</summary>
public sealed class AnimationCallback : Component
{
    public event Action<string>? Callback;

    public void Fire(string tag) => Callback?.Invoke(tag);

    protected internal override void OnCreated()
    {
        foreach (var animator in Owner.GetComponents<Animator>()) animator.ClipEvent += Fire;
    }
}
