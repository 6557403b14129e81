namespace Foundation.Core;

public interface IOnUpdate
{
    void OnUpdate();
}

/// <summary>Gives frames to objects that are no components.</summary>
public sealed class BehaviourEvents : SingletonBehaviour<BehaviourEvents>
{
    private readonly List<IOnUpdate> onUpdateListeners = [];

    public void SubscribeToUpdateLoop(IOnUpdate listener) => onUpdateListeners.Add(listener);

    public void UnsubscribeToUpdateLoop(IOnUpdate listener) => onUpdateListeners.Remove(listener);

    protected override void OnFrame()
    {
        // By index: listeners may come and go meanwhile.
        for (var i = 0; i < onUpdateListeners.Count; i++) onUpdateListeners[i].OnUpdate();
    }
}
