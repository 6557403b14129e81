/*
 * Builds the meshes that PitchMesh asks for: a unit plate, the ball, the goals with corner flags,
 * and the nets. StadiumScenery also takes plates from it for the sky and the score board. Each
 * build fills a new MeshBuilder and returns a new mesh, which the caller has to dispose. Goals and
 * nets are worked out from the same constants, so cloth and bars meet only while both keep to
 * them.
 */
using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>What stands or lies on the pitch besides footballers. The pitch is 10 wide and 14 long, its middle at the origin.</summary>
internal static class PitchMeshes
{
    public const float HalfWidth = 5, HalfLength = 7, GoalHalfWidth = 1.9f, GoalHeight = 2.25f, GoalDepth = 1.05f;

    /// <summary>The net hangs this far behind the line at the top.</summary>
    private const float NetTop = 0.45f;

    private static readonly MeshVertex White = Paint("#FAFCFFAA"), Grey = Paint("#C8D0DEFF"), Pole = Paint("#FFFAEBFF"), Flag = Paint("#FFBE2EFF");

    /// <summary>
    /// Plate has no case of its own: it is the default, so a new shape without a case would come
    /// out as a plate 1 by 1.
    /// </summary>
    public static Mesh Build(PitchMesh.Shapes shape) => shape switch
    {
        PitchMesh.Shapes.Ball => Ball(0.15f),
        PitchMesh.Shapes.Goals => Goals(),
        PitchMesh.Shapes.Nets => Nets(),
        _ => Plate(new Vector2(-0.5f), new Vector2(0.5f)),
    };

    /// <summary>A flat piece of ground, seen from above.</summary>
    public static Mesh Plate(Vector2 from, Vector2 to)
    {
        var mesh = new MeshBuilder();
        // The corners run so that the face's normal points up; the opposite order would turn it to
        // the ground. All colour bytes are 255, which is plain white.
        mesh.AddFlat(new MeshVertex { ColorBytes = uint.MaxValue },
            new Vector3(from.X, 0, from.Y), new Vector3(from.X, 0, to.Y), new Vector3(to.X, 0, to.Y), new Vector3(to.X, 0, from.Y));
        return mesh.Build();
    }

    private static Mesh Ball(float radius)
    {
        var mesh = new MeshBuilder();
        mesh.AddBall(Vector3.Zero, new Vector3(radius), 14, 10, new MeshVertex { ColorBytes = uint.MaxValue });
        return mesh.Build();
    }

    /// <summary>Both goals, and the flags at the corners.</summary>
    private static Mesh Goals()
    {
        var mesh = new MeshBuilder();
        foreach (var end in (ReadOnlySpan<int>)[1, -1])
        {
            // For end 1 this gives 7, 8.05 and 7.45; for end -1 the same numbers below zero.
            var (line, back, top) = (HalfLength * end, (HalfLength + GoalDepth) * end, (HalfLength + NetTop) * end);
            foreach (var side in (ReadOnlySpan<int>)[1, -1])
            {
                var x = GoalHalfWidth * side;
                mesh.AddBar(new(x, 0, line), new(x, GoalHeight, line), 0.075f, 10, White);
                // This bar and the next two trace the side of the net: back from the crossbar,
                // down to the rear, and along the ground.
                mesh.AddBar(new(x, GoalHeight, line), new(x, GoalHeight - 0.02f, top), 0.03f, 6, Grey);
                mesh.AddBar(new(x, GoalHeight - 0.02f, top), new(x, 0.03f, back), 0.03f, 6, Grey);
                mesh.AddBar(new(x, 0.03f, line), new(x, 0.03f, back), 0.03f, 6, Grey);
                AddCornerFlag(mesh, HalfWidth * side, line);
            }
            // Crossbar and rear ground bar join both sides, so they are added once per end,
            // outside the loop over sides.
            mesh.AddBar(new(-GoalHalfWidth, GoalHeight, line), new(GoalHalfWidth, GoalHeight, line), 0.075f, 10, White);
            mesh.AddBar(new(-GoalHalfWidth, 0.03f, back), new(GoalHalfWidth, 0.03f, back), 0.03f, 6, Grey);
        }
        return mesh.Build();
    }

    private static void AddCornerFlag(MeshBuilder mesh, float x, float z)
    {
        mesh.AddBar(new(x, 0, z), new(x, 1.15f, z), 0.028f, 5, Pole);
        // The tip is not mirrored by side or end, so all flags point towards positive x.
        Vector3 top = new(x, 1.14f, z), bottom = new(x, 0.80f, z), tip = new(x + 0.42f, 0.97f, z - 0.05f);
        // The same triangle goes in twice with opposite windings, so that the flag has a front on
        // both sides.
        mesh.AddFlat(Flag, top, bottom, tip);
        mesh.AddFlat(Flag, top, tip, bottom);
    }

    private static Mesh Nets()
    {
        var mesh = new MeshBuilder();
        foreach (var end in (ReadOnlySpan<int>)[1, -1])
        {
            var (line, back, top) = (HalfLength * end, (HalfLength + GoalDepth) * end, (HalfLength + NetTop) * end);
            AddSheet(mesh, 10, 7, new Vector2(2 * GoalHalfWidth, 2), (u, v) =>
            {
                // Both sines are zero at the borders, so the sheet stays on its bars and bulges
                // outwards by at most 0.10, in the middle.
                var bulge = 0.10f * end * MathF.Sin(v * MathF.PI) * MathF.Sin(u * MathF.PI);
                // The height falls from 2.23 at v = 0 to 0.03 at v = 1, just where the sloping
                // bars begin and end.
                return new Vector3(-GoalHalfWidth + 2 * GoalHalfWidth * u, GoalHeight - 0.02f - (GoalHeight - 0.05f) * v, float.Lerp(top, back, v) + bulge);
            });
            AddSheet(mesh, 4, 1, new Vector2(2 * GoalHalfWidth, NetTop), (u, v) => new Vector3(-GoalHalfWidth + 2 * GoalHalfWidth * u, GoalHeight, float.Lerp(line, top, v)));
            // At u = 1 the side follows the slope of the back: halfway down, z is 7.75, between
            // 7.45 and 8.05.
            foreach (var side in (ReadOnlySpan<int>)[1, -1])
                AddSheet(mesh, 1, 3, new Vector2(0.8f, GoalHeight), (u, v) => new Vector3(GoalHalfWidth * side, GoalHeight * (1 - v), float.Lerp(line, float.Lerp(top, back, v), u)));
        }
        return mesh.Build();
    }

    /// <param name="size">Of the cloth, so that all meshes of the net are alike.</param>
    private static void AddSheet(MeshBuilder mesh, int columns, int rows, Vector2 size, Func<float, float, Vector3> at)
    {
        // The builder may already hold other sheets, so indices count from here.
        var first = mesh.Vertices.Count;
        for (var row = 0; row <= rows; row++)
        {
            for (var column = 0; column <= columns; column++)
            {
                var (u, v) = (column / (float)columns, row / (float)rows);
                mesh.Vertices.Add(new MeshVertex { Position = at(u, v), Normal = Vector3.UnitY, TexCoord = size * new Vector2(u, v) });
            }
        }
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < columns; column++)
            {
                // A row has columns + 1 vertices. With 10 columns, the first cell takes 0, 1, 12
                // and 0, 12, 11.
                var a = first + row * (columns + 1) + column;
                mesh.AddTriangle(a, a + 1, a + columns + 2);
                mesh.AddTriangle(a, a + columns + 2, a + columns + 1);
            }
        }
    }

    private static MeshVertex Paint(string color) => new() { ColorBytes = MeshVertex.Pack(Color.Parse(color)) };
}
