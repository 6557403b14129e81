/*
 * Builds simple meshes for shadows: a footballer of balls and boxes, or a ball, each with a flat
 * round spot. The Add methods append to one mesh and return the builder, so that calls can be
 * chained before Build. TexCoord.X carries the joint, and TexCoord2.Y tells cast shapes from
 * spots.
 */
using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>
/// Meshes that the shadow shader throws onto the ground. Each vertex names its joint; the spots that lie flat under a thing also say how
/// dark they are there (red).
/// </summary>
internal sealed class ShadowMeshBuilder
{
    private const float Cast = 0, Spot = 1;

    private readonly MeshBuilder mesh = new();

    public Mesh Build() => mesh.Build();

    public ShadowMeshBuilder AddBody(Skeleton skeleton)
    {
        void Ball(string joint, Vector3 center, Vector3 size, int rows) => mesh.AddBall(center, size, 8, rows, Vertex(skeleton.Find(joint)));
        void Box(string joint, float x, float y, float z, Vector3 half) => mesh.AddBox(new Vector3(x, y, z), half, Vertex(skeleton.Find(joint)), faces: BoxFaces.All);

        Ball("head", new(0, 1.34f, 0), new(0.275f, 0.285f, 0.265f), 5);
        Ball("chest", new(0, 0.98f, 0), new(0.22f, 0.12f, 0.14f), 4);
        Box("chest", 0, 0.86f, 0, new(0.20f, 0.14f, 0.13f));
        Box("hips", 0, 0.63f, 0, new(0.18f, 0.13f, 0.14f));
        // Mirrors each limb in X and picks its joint by the ending L or R.
        foreach (var (side, x) in (ReadOnlySpan<(string, float)>)[("L", -1), ("R", 1)])
        {
            Box("arm" + side, 0.225f * x, 0.88f, 0, new(0.08f, 0.11f, 0.08f));
            Box("fore" + side, 0.222f * x, 0.69f, 0, new(0.055f, 0.10f, 0.055f));
            Box("hand" + side, 0.22f * x, 0.53f, 0.02f, new(0.055f, 0.08f, 0.07f));
            Box("leg" + side, 0.118f * x, 0.47f, 0, new(0.105f, 0.13f, 0.12f));
            Box("shin" + side, 0.114f * x, 0.22f, 0, new(0.075f, 0.14f, 0.075f));
            Box("foot" + side, 0.118f * x, 0.055f, 0.06f, new(0.09f, 0.055f, 0.16f));
        }
        return AddSpot(skeleton.Find("hips"), skeleton.Pivots[skeleton.Find("hips")], 0.53f);
    }

    public ShadowMeshBuilder AddBall(float radius)
    {
        mesh.AddBall(Vector3.Zero, new Vector3(radius), 8, 6, Vertex(0));
        // The spot is wider than the ball: a radius of 0.1 gives 0.16.
        return AddSpot(0, Vector3.Zero, radius * 1.6f);
    }

    private static MeshVertex Vertex(int joint) => new() { TexCoord = new Vector2(joint, 0), TexCoord2 = new Vector2(0, Cast) };

    private ShadowMeshBuilder AddSpot(int joint, Vector3 above, float radius)
    {
        const int corners = 12;
        // Taken before anything is added, as the triangles count from it.
        var center = mesh.Vertices.Count;
        // The normal carries the way from the middle, which does not turn with the body.
        var template = new MeshVertex { Position = above, TexCoord = new Vector2(joint, 0), TexCoord2 = new Vector2(0, Spot) };
        // Only the middle is white; the rim keeps a colour of 0, so the spot fades outwards.
        mesh.Vertices.Add(template with { ColorBytes = MeshVertex.Pack(Color.White) });
        for (var k = 0; k < corners; k++)
        {
            var (sin, cos) = MathF.SinCos(k * MathF.Tau / corners);
            // All the spot's vertices share one position, and only this normal sets them apart.
            mesh.Vertices.Add(template with { Normal = new Vector3(cos * radius, 0, sin * radius) });
            // The remainder closes the round: the twelfth triangle ends at the first rim vertex.
            mesh.AddTriangle(center, center + 1 + k, center + 1 + (k + 1) % corners);
        }
        return this;
    }
}
