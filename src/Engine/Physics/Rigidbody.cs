using System.Numerics;

namespace Engine;

/// <summary>A ball that flies, falls, bounces and rolls to a stop. Needs a <see cref="SphereCollider"/> beside it.</summary>
[Requires(typeof(SphereCollider))]
public sealed class Rigidbody : Component
{
    private SphereCollider? shape;
    private Vector3? former;

    /// <summary>True: others move it, and it only notices what it enters.</summary>
    [Serialized] public bool IsKinematic { get; set; }

    [Serialized] public float Mass { get; set; } = 1;

    [Serialized] public float Gravity { get; set; } = 9.81f;

    /// <summary>How much of its speed it keeps when it hits something.</summary>
    [Serialized] public float Bounciness { get; set; } = 0.5f;

    /// <summary>Part of its speed along the ground that it loses in a second.</summary>
    [Serialized] public float Friction { get; set; } = 1.2f;

    public Vector3 Velocity { get; set; }

    /// <summary>What it is in at the moment.</summary>
    internal HashSet<Collider> Inside { get; } = [];

    internal float Radius => (shape ??= GetComponent<SphereCollider>()!).Bounds.Size.Y / 2;

    /// <summary>A kinematic body takes no notice.</summary>
    public void AddImpulse(Vector3 impulse)
    {
        if (!IsKinematic) Velocity += impulse / Mass;
    }

    protected internal override void OnActivated() => GameLoop.Current.Physics.Add(this);

    protected internal override void OnDeactivated()
    {
        GameLoop.Current.Physics.Remove(this);
        Inside.Clear();
        former = null;
    }

    /// <summary>Returns the way since the last call.</summary>
    internal (Vector3 From, Vector3 To) Move(float seconds)
    {
        if (IsKinematic) Velocity = Vector3.Zero;
        else Fly(seconds);
        var now = Transform.Position;
        var way = (former ?? now, now);
        former = now;
        return way;
    }

    private void Fly(float seconds)
    {
        var radius = Radius;
        Velocity -= Vector3.UnitY * (Gravity * seconds);
        var place = Transform.Position + Velocity * seconds;
        if (place.Y < radius)
        {
            place.Y = radius;
            var up = -Velocity.Y * Bounciness;
            Velocity = new Vector3(Velocity.X, up < Gravity * 0.05f ? 0 : up, Velocity.Z) * MathF.Max(0, 1 - Friction * seconds);
        }
        Transform.Position = place;
    }

    /// <summary>Puts the body back before a solid thing and turns its speed round.</summary>
    internal void BounceOff(in Bounds solid, float bounce)
    {
        var (place, radius) = (Transform.Position, Radius);
        var nearest = Vector3.Clamp(place, solid.Min, solid.Max);
        var away = place - nearest;
        if (away.LengthSquared() >= radius * radius || away == Vector3.Zero) return;
        var normal = Vector3.Normalize(away);
        Transform.Position = nearest + normal * radius;
        var into = Vector3.Dot(Velocity, normal);
        if (into < 0) Velocity -= normal * into * (1 + Bounciness * bounce);
    }
}
