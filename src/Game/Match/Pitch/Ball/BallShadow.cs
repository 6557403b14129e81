/*
 * Draws a ball mesh in the shadow pass alone, since Draw is empty, and places it through the
 * material's bone rows rather than the world matrix.
 */
using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>The shadow that the ball throws onto the pitch.</summary>
public sealed class BallShadow : Renderer
{
    private static readonly int Bones = ShaderProperty.Id("bones");

    private readonly Vector4[] rows = new Vector4[3];
    private Mesh? mesh;

    [Serialized] public Material? Material { get; set; }

    [Serialized] public float Radius { get; set; } = 0.15f;

    public override bool IsTransparent => true;

    public override void Draw(RenderContext context, Material? replacement = null) { }

    public override void DrawShadow(RenderContext context)
    {
        // Without a MeshRenderer beside it the shadow is still drawn; only a disabled one hides
        // it.
        if (Material is null || GetComponent<MeshRenderer>() is { Enabled: false }) return;
        var place = Transform.Position;
        (rows[0], rows[1], rows[2]) = (new Vector4(1, 0, 0, place.X), new Vector4(0, 1, 0, place.Y), new Vector4(0, 0, 1, place.Z));
        Material.Set(Bones, rows);
        // Built once at the first draw, so a later Radius does not reach it.
        context.DrawMesh(mesh ??= new ShadowMeshBuilder().AddBall(Radius).Build(), Matrix4x4.Identity, Material);
    }

    protected override void OnDestroyed() => mesh?.Dispose();
}
