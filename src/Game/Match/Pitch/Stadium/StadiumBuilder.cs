using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>
/// Where stadium parts put their triangles. Depth counts from the pitch's middle away from the camera. In the vertices, the first texture
/// coordinate says how much a thing glows, the second shifts its sway, the third is the sway's width.
/// </summary>
internal sealed class StadiumBuilder(Color home, Color away)
{
    private const int FullMesh = 40_000, Faces = 8;

    private readonly Random random = new(7);
    private readonly List<MeshBuilder> meshes = [new MeshBuilder()];
    private readonly MeshBuilder crowd = new(), glow = new();

    /// <summary>What spectators wear.</summary>
    private readonly Color[] cloth = [home, home, home, Color.White, away, Color.Parse("#FFD23F"), Color.Parse("#3E4A78"), home];

    public Color Home => home;
    public Color Away => away;

    /// <summary>Turns a plate that lies on the ground into the score board; null without one.</summary>
    public Matrix4x4? Screen { get; set; }

    public MeshBuilder Mesh
    {
        get
        {
            if (meshes[^1].Vertices.Count > FullMesh) meshes.Add(new MeshBuilder());
            return meshes[^1];
        }
    }

    public float Between(float low, float high) => low + (high - low) * random.NextSingle();

    public T Any<T>(ReadOnlySpan<T> choices) => choices[random.Next(choices.Length)];

    public static MeshVertex Paint(Color color, float brightness = 1, float glow = 0) => new()
    {
        ColorBytes = MeshVertex.Pack(new Color(color.R * brightness, color.G * brightness, color.B * brightness)),
        TexCoord = new Vector2(glow, 0),
    };

    /// <summary>A place beside the pitch: along that side, up, and outwards.</summary>
    public static Vector3 At(PitchSide side, float along, float up, float outwards) => side switch
    {
        PitchSide.Left => new Vector3(-6.55f - outwards, up, along + 0.4f),
        PitchSide.Right => new Vector3(6.55f + outwards, up, along + 0.4f),
        _ => new Vector3(along, up, 8.35f + outwards),
    };

    /// <summary>The turn that makes a thing on that side look at the pitch.</summary>
    public static float Yaw(PitchSide side) => side switch { PitchSide.Left => MathF.PI / 2, PitchSide.Right => -MathF.PI / 2, _ => MathF.PI };

    /// <summary>Two triangles that the shader turns to the eye.</summary>
    public void AddPerson(Vector3 feet)
    {
        var (size, cell, shirt) = (Between(0.94f, 1.08f), random.Next(Faces), Any<Color>(cloth) * Between(0.88f, 1));
        var template = new MeshVertex
        {
            Position = feet,
            TexCoord2 = new Vector2(random.NextSingle(), random.NextSingle()),
            ColorBytes = MeshVertex.Pack(shirt.WithAlpha(random.NextSingle())),
        };
        AddBoard(crowd, template, size, (x, y) => new Vector2((cell + 0.5f + x * 0.48f) / Faces, (1 - y) * 0.49f + 0.005f));
    }

    /// <summary>The shine around a lamp.</summary>
    public void AddGlow(Vector3 place, float size) => AddBoard(glow, new MeshVertex { Position = place }, size, (x, y) => new Vector2(x, y * 2 - 1));

    public List<Mesh> Build() => [.. meshes.Select(mesh => mesh.Build())];

    public Mesh? BuildCrowd() => crowd.TriangleCount > 0 ? crowd.Build() : null;

    public Mesh? BuildGlow() => glow.TriangleCount > 0 ? glow.Build() : null;

    private static void AddBoard(MeshBuilder mesh, MeshVertex template, float size, Func<float, float, Vector2> texture)
    {
        var first = mesh.Vertices.Count;
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-1, 0), (1, 0), (1, 1), (-1, 1)])
            mesh.Vertices.Add(template with { Normal = new Vector3(x * size, y * size, 0), TexCoord = texture(x, y) });
        mesh.AddTriangle(first, first + 1, first + 2);
        mesh.AddTriangle(first, first + 2, first + 3);
    }
}
