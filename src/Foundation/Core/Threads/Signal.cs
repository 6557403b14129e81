using Engine;

namespace Foundation.Core;

[Serialized]
public sealed class SignalTarget
{
    public SceneObject? gameObject;
    public string method = "";
}

/// <summary>A list, made in the content, of objects and the messages that they get.</summary>
[Serialized]
public sealed class Signal
{
    public List<SignalTarget>? targets = [];
    public string? argType;

    private readonly List<int> indicesToRemove = [];

    public static Signal Create(Type? argument) => new() { argType = argument?.FullName };

    public static Signal CreateVoid() => Create(null);

    public void Invoke()
    {
        if (targets is null) return;
        foreach (var index in indicesToRemove.OrderDescending()) targets.RemoveAt(index);
        indicesToRemove.Clear();
        foreach (var target in targets)
            if (target.gameObject.Exists()) target.gameObject.SendMessage(target.method);
    }
}
