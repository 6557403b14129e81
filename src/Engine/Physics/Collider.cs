using System.Numerics;

namespace Engine;

/// <summary>A space that bodies enter or bounce off. Its object's layer tells what it is.</summary>
public abstract class Collider : Component
{
    /// <summary>True: bodies pass through it, and components that are <see cref="ITriggerListener"/> on the body's object hear of it.</summary>
    [Serialized] public bool IsTrigger { get; set; }

    /// <summary>What a body keeps of its bounce on it: 1 for a wall, little for a net.</summary>
    [Serialized] public float Bounce { get; set; } = 1;

    /// <summary>From the object's place.</summary>
    [Serialized] public Vector3 Center { get; set; }

    /// <summary>In the world.</summary>
    public abstract Bounds Bounds { get; }

    protected internal override void OnActivated() => GameLoop.Current.Physics.Add(this);

    protected internal override void OnDeactivated() => GameLoop.Current.Physics.Remove(this);
}

public sealed class BoxCollider : Collider
{
    [Serialized] public Vector3 Size { get; set; } = Vector3.One;

    public override Bounds Bounds => new Bounds(Center - Size / 2, Center + Size / 2).Transformed(Transform.WorldMatrix);
}

public sealed class SphereCollider : Collider
{
    [Serialized] public float Radius { get; set; } = 0.5f;

    public override Bounds Bounds
    {
        get
        {
            var scale = Vector3.Abs(Transform.WorldScale);
            var (middle, reach) = (Transform.ToWorld(Center), new Vector3(Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z))));
            return new Bounds(middle - reach, middle + reach);
        }
    }
}

/// <summary>For components beside a <see cref="Rigidbody"/>.</summary>
public interface ITriggerListener
{
    /// <summary>Once, when the body comes into the collider.</summary>
    void OnTriggerEntered(Collider other);
}
