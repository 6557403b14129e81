using Engine;

namespace Game.Match.Stadiums;

/// <summary>Gives the renderer beside it one of the shapes that lie on the pitch.</summary>
[Requires(typeof(MeshRenderer))]
public sealed class PitchMesh : Component
{
    public enum Shapes { Plate, Ball, Goals, Nets }

    [Serialized] public Shapes Shape { get; private set; }

    protected override void OnDestroyed() => GetComponent<MeshRenderer>()?.Mesh?.Dispose();

    protected override void OnCreated() => GetComponent<MeshRenderer>()!.Mesh = PitchMeshes.Build(Shape);
}
