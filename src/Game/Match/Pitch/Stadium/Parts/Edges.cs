/*
 * Builds the low things that stand along one side of the pitch: a fence, a row of boards and a
 * line of flags. Each part adds its shapes to the builder's shared mesh in Build. Places come from
 * At, which takes the side, the way along it, a height and an offset, and boxes are turned by Yaw
 * of the same side. The flags also carry a sway weight in their vertices.
 */
using System.Numerics;
using Engine;
using static Game.Match.Pitch.StadiumBuilder;

namespace Game.Match.Pitch;

/// <summary>Pickets with a rail.</summary>
public sealed class Fence : StadiumPart
{
    public PitchSide Side;
    public float HalfWidth = 6;
    public Color Color;

    internal override void Build(StadiumBuilder stadium)
    {
        // Pickets start at the left end and keep their spacing, so the last one may stop short of
        // the right end: with a half width of 6 there are 29, the last at 5.76.
        for (var along = -HalfWidth; along <= HalfWidth; along += 0.42f)
            stadium.Mesh.AddBox(At(Side, along, 0.26f, 0), new Vector3(0.13f, 0.26f, 0.03f), Paint(Color), taper: 0.8f, yaw: Yaw(Side), faces: BoxFaces.Front | BoxFaces.Top);
        stadium.Mesh.AddBox(At(Side, 0, 0.30f, 0.05f), new Vector3(HalfWidth, 0.04f, 0.02f), Paint(Color, 0.86f), yaw: Yaw(Side), faces: BoxFaces.Front | BoxFaces.Top);
    }
}

/// <summary>Shining boards with slanted bars, arrows and diamonds.</summary>
public sealed class AdBoards : StadiumPart
{
    private static readonly Color[] Colors = [Color.Parse("#2B3FD6"), Color.Parse("#F04E7A"), Color.Parse("#16B8A6"), Color.Parse("#FFB52E")];

    /// <summary>
    /// Board kinds, then the shapes of one mark, then the corners, measured from the middle of the
    /// mark. All shapes go round in the same sense, which a new one should keep. The arrow bends
    /// inwards and is therefore made of two pieces.
    /// </summary>
    private static readonly Vector3[][][] Marks =
    [
        [[new(-0.10f, -0.15f, 0), new(0, -0.15f, 0), new(0.10f, 0.15f, 0), new(0, 0.15f, 0)]],
        [
            [new(-0.09f, -0.15f, 0), new(0, -0.15f, 0), new(0.10f, 0, 0), new(0.01f, 0, 0)],
            [new(0.01f, 0, 0), new(0.10f, 0, 0), new(0, 0.15f, 0), new(-0.09f, 0.15f, 0)],
        ],
        [[new(-0.11f, 0, 0), new(0, -0.11f, 0), new(0.11f, 0, 0), new(0, 0.11f, 0)]],
    ];

    public PitchSide Side;
    public float HalfWidth = 6;

    internal override void Build(StadiumBuilder stadium)
    {
        const float half = 0.30f;
        // The count is rounded down and the boards stretch to fill the side: with 6 there are 5
        // boards, each 2.4 wide. Below a half width of 1.05 the count is 0 and nothing is built.
        var count = (int)(HalfWidth * 2 / 2.1f);
        var width = HalfWidth / count;
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, Yaw(Side));
        for (var i = 0; i < count; i++)
        {
            // As width is half a board, the middles lie at -4.8, -2.4, 0, 2.4 and 4.8 for those
            // five.
            var along = -HalfWidth + width * (2 * i + 1);
            stadium.Mesh.AddBox(At(Side, along, half, 0), new Vector3(width - 0.02f, half, 0.06f),
                Paint(Colors[i % Colors.Length], glow: 0.55f), yaw: Yaw(Side), faces: BoxFaces.Front | BoxFaces.Sides | BoxFaces.Top);
            for (var mark = -2; mark <= 2; mark++)
            {
                // The board's face is 0.06 from its middle, so the marks float 0.015 before it and
                // don't flicker against it.
                var place = At(Side, along + mark * width * 0.32f, half, -0.075f);
                foreach (var shape in Marks[i % Marks.Length])
                    stadium.Mesh.AddFlat(Paint(Color.White, glow: 1), [.. shape.Select(corner => place + Vector3.Transform(corner, turn))]);
            }
        }
    }
}

/// <summary>Little flags on a line that sway in the wind.</summary>
public sealed class Bunting : StadiumPart
{
    private const int Spans = 4, FlagsInSpan = 8;

    public PitchSide Side;
    public float HalfWidth = 6, High = 2.6f;

    internal override void Build(StadiumBuilder stadium)
    {
        Color[] colors = [stadium.Home, Color.White, Color.Parse("#FFD23F"), stadium.Away];
        for (var post = 0; post <= Spans; post++)
        {
            var along = -HalfWidth + post * HalfWidth * 2 / Spans;
            stadium.Mesh.AddBar(At(Side, along, 0, 0.25f), At(Side, along, High + 0.1f, 0.25f), 0.05f, 6, Paint(Color.Parse("#E8DCC4")));
        }
        for (var flag = 0; flag < Spans * FlagsInSpan; flag++)
        {
            var (span, place) = (flag / FlagsInSpan, flag % FlagsInSpan);
            // Each flag leaves 8 percent of its share free on either side, which makes the gaps.
            var (left, right) = (OnLine(span, (place + 0.08f) / FlagsInSpan), OnLine(span, (place + 0.92f) / FlagsInSpan));
            var tip = OnLine(span, (place + 0.5f) / FlagsInSpan) - new Vector3(0, 0.34f, 0);
            AddFlag(stadium.Mesh, left, right, tip, Paint(colors[(place + span) % colors.Length]) with { TexCoord = new Vector2(0, place * 0.13f) });
        }
    }

    /// <summary>
    /// The line hangs as a parabola: at t = 0 and 1 it is at full height, at t = 0.5 it is 0.55
    /// lower.
    /// </summary>
    private Vector3 OnLine(int span, float t) => At(Side, -HalfWidth + (span + t) * HalfWidth * 2 / Spans, High - 0.55f * (1 - (2 * t - 1) * (2 * t - 1)), 0.25f);

    /// <summary>Seen from both sides; its tip swings widest.</summary>
    private static void AddFlag(MeshBuilder mesh, Vector3 left, Vector3 right, Vector3 tip, MeshVertex template)
    {
        // Taken before the corners are added, as both triangles count from it. They share the
        // three corners and run in opposite order, one for each side.
        var first = mesh.Vertices.Count;
        foreach (var (corner, sway) in (ReadOnlySpan<(Vector3, float)>)[(left, 0.05f), (right, 0.05f), (tip, 0.6f)])
            mesh.Vertices.Add(template with { Position = corner, Normal = new Vector3(0, 0.6f, -0.8f), TexCoord2 = new Vector2(sway, 0) });
        mesh.AddTriangle(first, first + 1, first + 2);
        mesh.AddTriangle(first, first + 2, first + 1);
    }
}
