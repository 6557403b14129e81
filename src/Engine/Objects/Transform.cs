using System.Numerics;

namespace Engine;

/// <summary>Place, turn and size of a scene object. x right, y up, z forward; the local values count from the parent.</summary>
public class Transform : Component
{
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix4x4 world;
    private bool dirty = true;

    [Serialized]
    public virtual Vector3 LocalPosition
    {
        get => localPosition;
        set { if (localPosition != value) { localPosition = value; MarkMoved(); } }
    }

    [Serialized]
    public Quaternion LocalRotation
    {
        get => localRotation;
        set { if (localRotation != value) { localRotation = value; MarkMoved(); } }
    }

    [Serialized]
    public Vector3 LocalScale
    {
        get => localScale;
        set { if (localScale != value) { localScale = value; MarkMoved(); } }
    }

    public Transform? Parent => Owner.Parent?.Transform;

    /// <summary>Differs when this transform or one above it has changed since <see cref="WorldMatrix"/> was last read: a cheap test for "moved since".</summary>
    public int Version { get; private set; }

    /// <summary>Local to world, for row vectors.</summary>
    public Matrix4x4 WorldMatrix
    {
        get
        {
            if (dirty)
            {
                if (Parent is { } parent && localScale == Vector3.One && localRotation.IsIdentity)
                {
                    // PERF: nearly everything on a canvas is only moved.
                    world = parent.WorldMatrix;
                    world.Translation = Vector3.Transform(LocalPosition, world);
                }
                else
                {
                    world = LocalMatrix;
                    if (Parent is { } above) world *= above.WorldMatrix;
                }
                dirty = false;
            }
            return world;
        }
    }

    protected virtual Matrix4x4 LocalMatrix =>
        Matrix4x4.CreateScale(LocalScale) * Matrix4x4.CreateFromQuaternion(LocalRotation) * Matrix4x4.CreateTranslation(LocalPosition);

    public Vector3 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = Parent is { } parent ? parent.ToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get => Parent is { } parent ? Quaternion.Normalize(parent.Rotation * localRotation) : localRotation;
        set => LocalRotation = Parent is { } parent ? Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * value) : value;
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>Product of the scales on the way up. Below something that has no size, nothing can be set.</summary>
    public Vector3 WorldScale
    {
        get => Parent is { } parent ? parent.WorldScale * localScale : localScale;
        internal set
        {
            var above = Parent?.WorldScale ?? Vector3.One;
            if (value != above * localScale && above is { X: not 0, Y: not 0, Z: not 0 }) LocalScale = value / above;
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, WorldMatrix);

    public Vector3 ToLocal(Vector3 point) => Matrix4x4.Invert(WorldMatrix, out var inverse) ? Vector3.Transform(point, inverse) : Vector3.Zero;

    public void LookAt(Vector3 target, Vector3? up = null)
    {
        if (Rotations.Look(target - Position, up ?? Vector3.UnitY) is { } look) Rotation = look;
    }

    internal virtual void OnParentChanged() => MarkMoved();

    /// <summary>Call after changing anything that <see cref="LocalMatrix"/> is made of.</summary>
    protected internal void MarkMoved()
    {
        // Whoever reads a matrix reads those above it first: what hangs below a stale one is stale already.
        if (dirty) return;
        dirty = true;
        Version++;
        if (Owner is null) return;
        var children = Owner.ChildList;
        for (var i = 0; i < children.Count; i++) children[i].Transform.MarkMoved();
    }
}
