using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Anything with an identity in the engine: scene objects, components, data assets.</summary>
public abstract class EngineObject
{
    private static int lastId;

    /// <summary>Never 0, never used twice in a run.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    /// <summary>True from the call of Destroy on, although the object stays usable until the frame ends.</summary>
    public bool IsDestroyed { get; internal set; }

    public override string ToString() => $"{Name} ({GetType().Name})";
}

public static class Existence
{
    /// <summary>The one test for "there and not destroyed"; plain objects exist when they are not null.</summary>
    public static bool Exists([NotNullWhen(true)] this object? thing) => thing is EngineObject o ? !o.IsDestroyed : thing is not null;
}
