/*
 * Builds a stand from stepped rows, walls and an optional roof, all placed along one side of the
 * pitch and, for an upper tier, lifted by Up. Build adds the rows with their people first, then
 * the walls, then the roof. The three steps work out the back edge and the heights from the same
 * Rows, Rise and Tread, so a change to these moves them together.
 */
using System.Numerics;
using Engine;
using static Game.Match.Pitch.StadiumBuilder;

namespace Game.Match.Pitch;

/// <summary>Rows of steps with people, perhaps under a striped roof.</summary>
public sealed class Stand : StadiumPart
{
    private const float Rise = 0.44f, Tread = 0.64f, SeatWidth = 0.56f;

    public PitchSide Side;
    public int Rows;
    public float HalfWidth = 6, Distance = 0.55f;

    /// <summary>The height at which an upper tier begins.</summary>
    public float Up;

    /// <summary>How many of the seats are taken, 0 to 1.</summary>
    public float Fill = 0.9f;
    public Color Wood = Color.Parse("#8890A8");
    public Color? Roof;

    private float Yaw => Yaw(Side);

    internal override void Build(StadiumBuilder stadium)
    {
        // From the back to the front, so that people's soft edges mix rightly.
        for (var row = Rows - 1; row >= 0; row--) AddRow(stadium, row);
        AddWalls(stadium);
        if (Roof is { } roof) AddRoof(stadium, roof);
    }

    private void AddRow(StadiumBuilder stadium, int row)
    {
        // Each step is a block from the base up to its own top, so no gap shows beneath. In an
        // upper tier the block reaches 0.5 below Up, while its top stays: the middle sinks by 0.25
        // and the half height grows by as much.
        var (top, outwards, below) = (Up + 0.28f + row * Rise, Distance + Tread * (row + 0.5f), Up > 0 ? 0.25f : 0);
        stadium.Mesh.AddBox(At(Side, 0, (top + Up) / 2 - below, outwards), new Vector3(HalfWidth, (top - Up) / 2 + below, Tread / 2),
            Paint(Wood, row % 2 == 0 ? 1 : 0.9f), yaw: Yaw, faces: BoxFaces.Front | BoxFaces.Sides | BoxFaces.Top);
        // One draw for each seat decides whether it is taken; with a Fill of 0 nobody sits there.
        for (var along = -HalfWidth + SeatWidth / 2; along < HalfWidth - SeatWidth / 2; along += SeatWidth)
            if (stadium.Between(0, 1) < Fill) stadium.AddPerson(At(Side, along + stadium.Between(-0.05f, 0.05f), top, outwards + 0.04f));
    }

    private void AddWalls(StadiumBuilder stadium)
    {
        var (back, height) = (Distance + Rows * Tread, Rows * Rise + 2.1f);
        if (Up > 0)
            stadium.Mesh.AddBox(At(Side, 0, Up - 0.02f, Distance - 0.06f), new Vector3(HalfWidth + 0.1f, 0.34f, 0.07f), Paint(stadium.Home), yaw: Yaw, faces: BoxFaces.All);
        // The back wall goes up to half the height of the roof, with 0.1 more at top and bottom.
        stadium.Mesh.AddBox(At(Side, 0, Up + height * 0.25f, back + 0.1f), new Vector3(HalfWidth, height * 0.25f + 0.1f, 0.1f), Paint(Wood, 0.8f), yaw: Yaw);
    }

    private void AddRoof(StadiumBuilder stadium, Color roof)
    {
        var back = Distance + Rows * Tread;
        // The roof juts out 0.4 before the first row and 0.7 behind the last: half is longer by
        // 0.55 and the middle lies 0.15 further back.
        var (high, middle, half) = (Up + Rows * Rise + 2.1f, (Distance + back) / 2 + 0.15f, (back - Distance) / 2 + 0.55f);
        // Rounded down and then stretched to fit: a half width of 6 gives 13 stripes, and an odd
        // count puts the roof's own colour at both ends.
        var (stripes, pale) = ((int)(HalfWidth * 2 / 0.9f), Color.Lerp(roof, Color.White, 0.85f) * 0.97f);
        for (var i = 0; i < stripes; i++)
            stadium.Mesh.AddBox(At(Side, -HalfWidth + (i + 0.5f) * HalfWidth * 2 / stripes, high + 0.1f, middle), new Vector3(HalfWidth / stripes, 0.09f, half),
                Paint(i % 2 == 0 ? roof : pale), yaw: Yaw, faces: BoxFaces.Front | BoxFaces.Top);
        stadium.Mesh.AddBox(At(Side, 0, high, middle), new Vector3(HalfWidth, 0.02f, half - 0.03f), Paint(Wood, 1.1f, glow: 0.4f), yaw: Yaw, faces: BoxFaces.All);
        // Four posts at even distances, the outer ones 0.12 inside the ends, from the base up to
        // the roof.
        for (var i = 0; i <= 3; i++)
            stadium.Mesh.AddBox(At(Side, -HalfWidth + 0.12f + i * (HalfWidth - 0.12f) * 2 / 3, (high + Up) / 2, back),
                new Vector3(0.07f, (high - Up) / 2, 0.07f), Paint(Wood, 0.7f), yaw: Yaw);
    }
}
