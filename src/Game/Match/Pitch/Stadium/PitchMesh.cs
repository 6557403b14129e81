using Engine;

namespace Game.Match.Pitch;

/// <summary>Gives the renderer beside it one of the shapes that lie on the pitch.</summary>
[Requires(typeof(MeshRenderer))]
public sealed class PitchMesh : Component
{
    public enum Shapes { Plate, Ball, Goals, Nets }

    private Mesh? mesh;

    [Serialized] public Shapes Shape { get; private set; }

    protected override void OnCreated() => GetComponent<MeshRenderer>()!.Mesh = mesh = PitchMeshes.Build(Shape);

    protected override void OnDestroyed() => mesh?.Dispose();
}
