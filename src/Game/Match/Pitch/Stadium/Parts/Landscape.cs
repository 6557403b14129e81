/*
 * Builds the surroundings: a wide ground plate, trees along a side, and hills and houses at a
 * given depth. Trees, hills and houses share one pattern: Count things are spread evenly, then
 * shifted and sized by values from the builder's Between, so that the rows don't look regular.
 * With a Count of 0 these loops add nothing. All shapes go into the builder's mesh.
 */
using System.Numerics;
using Engine;
using static Game.Match.Pitch.StadiumBuilder;

namespace Game.Match.Pitch;

/// <summary>What lies under everything, as far as one sees.</summary>
public sealed class GroundPlate : StadiumPart
{
    public Color Color;

    /// <summary>
    /// Its top lies at -0.03, a little under height 0, where the trees and houses stand.
    /// </summary>
    internal override void Build(StadiumBuilder stadium) =>
        stadium.Mesh.AddBox(new Vector3(0, -0.06f, 20), new Vector3(60, 0.03f, 60), Paint(Color), faces: BoxFaces.Top);
}

public sealed class Trees : StadiumPart
{
    private static readonly Color[] Greens = [Color.Parse("#3F9A4E"), Color.Parse("#4FAE52"), Color.Parse("#6ABF55"), Color.Parse("#2F8A55")];

    public PitchSide Side;
    public int Count;
    public float HalfWidth = 6, Distance = 5, Size = 1;

    internal override void Build(StadiumBuilder stadium)
    {
        for (var i = 0; i < Count; i++)
        {
            // Each tree starts in the middle of its share: three trees over a half width of 6
            // begin at -4, 0 and 4, before the shift of up to 0.5.
            var along = -HalfWidth + 2 * HalfWidth * (i + 0.5f) / Count + stadium.Between(-0.5f, 0.5f);
            AddTree(stadium, At(Side, along, 0, Distance + stadium.Between(0, 2.2f)), Size * stadium.Between(0.85f, 1.35f));
        }
    }

    private static void AddTree(StadiumBuilder stadium, Vector3 foot, float size)
    {
        var (green, mesh) = (stadium.Any<Color>(Greens), stadium.Mesh);
        mesh.AddBar(foot, foot + new Vector3(0, 0.9f * size, 0), 0.13f * size, 5, Paint(Color.Parse("#8A5A36")), caps: false);
        // A draw below 1 gives a tree of three stacked cones, any other a tree with two round
        // crowns.
        if (stadium.Between(0, 3) < 1)
        {
            // Each cone is 1.12 high but the next begins only 0.72 further up, so they overlap
            // without gaps, getting narrower and brighter.
            for (var i = 0; i < 3; i++)
                mesh.AddTurned(foot + new Vector3(0, (0.6f + i * 0.72f) * size, 0), 8, Paint(green, 1 + i * 0.06f), ((0.92f - i * 0.24f) * size, 0), (0.03f, 1.15f * size));
            return;
        }
        AddCrown(foot + new Vector3(0, 1.55f * size, 0), 0.92f * size, 1);
        AddCrown(foot + new Vector3(0.45f * size, 2.15f * size, -0.1f), 0.62f * size, 1.08f);

        // The pairs are radius and height from the lowest point to the highest, the heights
        // counted from the middle of the crown.
        void AddCrown(Vector3 center, float radius, float brightness) => mesh.AddTurned(center, 9, Paint(green, brightness),
            (0.02f, -radius), (radius * 0.72f, -radius * 0.7f), (radius, 0), (radius * 0.74f, radius * 0.68f), (0.02f, radius));
    }
}

public sealed class Hills : StadiumPart
{
    public Color Color;
    public int Count;
    public float Depth, Size;

    internal override void Build(StadiumBuilder stadium)
    {
        for (var i = 0; i < Count; i++)
        {
            var radius = Size * stadium.Between(1.2f, 2);
            // The row is centred on 0: three hills of size 2 begin at -3.8, 0 and 3.8. Their radii
            // are at least 2.4, so before the shift neighbours run into each other.
            var x = (i - (Count - 1) / 2f) * Size * 1.9f + stadium.Between(-1, 1);
            // Sunk by 0.5, so that the foot is hidden under the ground.
            stadium.Mesh.AddTurned(new Vector3(x, -0.5f, Depth + stadium.Between(-2, 2)), 16, Paint(Color, stadium.Between(0.94f, 1.06f)),
                (radius, 0), (radius * 0.93f, radius * 0.22f), (radius * 0.72f, radius * 0.42f), (radius * 0.4f, radius * 0.55f), (0.02f, radius * 0.60f));
        }
    }
}

public sealed class Houses : StadiumPart
{
    private static readonly Color[] Walls = [Color.Parse("#E89A7A"), Color.Parse("#F3CF97"), Color.Parse("#9FC4D8"), Color.Parse("#E8B0C0")];
    private static readonly Color[] Roofs = [Color.Parse("#B8304A"), Color.Parse("#8A3A52"), Color.Parse("#6B5A80"), Color.Parse("#C96A4E")];

    public int Count;
    public float Depth, Width = 26;

    internal override void Build(StadiumBuilder stadium)
    {
        for (var i = 0; i < Count; i++)
        {
            var place = new Vector3(-Width / 2 + Width * (i + 0.5f) / Count + stadium.Between(-0.8f, 0.8f), 0, Depth + stadium.Between(-2, 2));
            var (wide, high) = (stadium.Between(1.1f, 1.7f), stadium.Between(1.2f, 2));
            // Boxes take their middle and half their size, so a middle at height high puts the
            // walls right on the ground.
            stadium.Mesh.AddBox(place + new Vector3(0, high, 0), new Vector3(wide, high, wide), Paint(stadium.Any<Color>(Walls)), yaw: MathF.PI);
            // Half the roof's height above the top of the walls, so that it rests on them.
            var roof = place + new Vector3(0, high * 2 + 0.6f, 0);
            stadium.Mesh.AddBox(roof, new Vector3(wide * 1.15f, 0.6f, wide * 1.15f), Paint(stadium.Any<Color>(Roofs)), taper: 0.12f, yaw: MathF.PI);
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                // Stands 0.01 before the front wall, which faces the pitch; in the same plane the
                // two would flicker.
                var window = place + new Vector3(side * wide * 0.45f, high * 1.25f, -wide - 0.01f);
                stadium.Mesh.AddBox(window, new Vector3(wide * 0.18f, high * 0.2f, 0.02f), Paint(Color.Parse(side < 0 ? "#5A2B78" : "#FFE27A")), yaw: MathF.PI);
            }
        }
    }
}
