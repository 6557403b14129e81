/*
 * Adds a head piece's tufts, balls and strings to a mesh that other builders share. Add walks the
 * three lists, and OnSides runs each item once, or a second time mirrored in X. Each vertex starts
 * from Template, which divides it between the head and tail joints, so that what swings follows
 * the tail. The detail level sets the number of corners, and from afar some small things are left
 * out.
 */
using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>What stands out from a head: tufts, balls, and strings such as a tail or the rims of glasses.</summary>
internal sealed class HeadOrnamentMeshBuilder(MeshBuilder mesh, BodyShape body, HeadCover cover, BodySlot slot, BodyDetail detail)
{
    /// <summary>
    /// Rests on the order of BodyDetail: Pitch and what comes after it count as far.
    /// </summary>
    private readonly bool isFar = detail >= BodyDetail.Pitch;
    private readonly int head = body.Skeleton.Find("head"), tail = body.Skeleton.Find("tail");

    /// <param name="wide">The head's width.</param>
    /// <param name="isCovered">By a cap: tufts would come through it.</param>
    public void Add(HeadPiece piece, float wide, bool isCovered)
    {
        // Only tufts are stretched by the head's width; balls and strings keep their own X and are
        // just mirrored.
        foreach (var tuft in isCovered ? [] : piece.Tufts) OnSides(tuft.BothSides, side => AddTuft(tuft, new Vector3(wide * side, 1, 1)));
        foreach (var ball in piece.Balls) OnSides(ball.BothSides, side => AddBall(ball, side));
        foreach (var line in piece.Strings) OnSides(line.BothSides, side => AddString(line, side));
    }

    private static void OnSides(bool both, Action<int> add)
    {
        add(1);
        if (both) add(-1);
    }

    /// <summary>
    /// The head's share is what the swing leaves over: a swing of 0.3 gives it 0.7.
    /// </summary>
    private MeshVertex Template(float swing = 0) => BodyMeshBuilder.Vertex(head, tail, 1 - swing, slot);

    /// <summary>A bent cone from the skull outwards.</summary>
    private void AddTuft(HeadTuft tuft, Vector3 stretch)
    {
        var (from, to) = (body.Head.Center + tuft.From * stretch, body.Head.Center + tuft.To * stretch);
        // From must differ from the head's middle, or there is no direction to normalize.
        var outwards = Vector3.Normalize(from - body.Head.Center);
        var bend = (from + to) / 2 + outwards * 0.022f;
        var (side, other) = MeshBuilder.Across(Vector3.Normalize(to - from));
        var corners = detail switch
        {
            BodyDetail.Portrait => 8,
            BodyDetail.Near => 5,
            _ => 4,
        };
        // The first ring starts 0.02 inside the tuft's root, which hides its foot. The widths then
        // shrink from 1 over 0.72 (and 0.4 from near) to the tip.
        List<MeshVertex[]> rings = [Ring(from - outwards * 0.02f, tuft.Width), Ring(bend, tuft.Width * 0.72f)];
        if (!isFar) rings.Add(Ring(bend * 0.35f + to * 0.65f, tuft.Width * 0.4f));
        mesh.AddTube(rings, end: Template() with { Position = to });

        MeshVertex[] Ring(Vector3 center, float radius) => MeshBuilder.Ring(center, side * radius, other * radius, corners, Template());
    }

    private void AddBall(HeadBall ball, int side)
    {
        var isSmall = ball.Size.X < 0.03f;
        if (ball.OnSkin && isFar) return;
        var (segments, rows) = detail switch
        {
            BodyDetail.Portrait => isSmall ? (6, 4) : (12, 8),
            BodyDetail.Near => isSmall ? (5, 3) : (9, 6),
            _ => ball.Size.X < 0.07f ? (4, 3) : (6, 3),
        };
        var center = ball.Center * new Vector3(side, 1, 1);
        // Dividing by the head's size turns the skull into a unit ball, so the direction fits what
        // the cover expects; 0 puts the ball on the surface itself.
        if (ball.OnSkin) center = cover.At(Vector3.Normalize((center - body.Head.Center) / body.Head.Size), 0);
        var template = Template(ball.Swing);
        if (ball.Slot is { } own) template.TexCoord2 = template.TexCoord2 with { Y = (float)own };
        mesh.AddBall(center, ball.Size, segments, rows, template);
    }

    private void AddString(HeadString line, int side)
    {
        // The first point's radius decides for the whole string. A string needs two points or
        // more, since direction and swing are worked out between them.
        var isThin = line.Points[0].W < 0.02f;
        if (isFar && isThin && line.Points.Count == 2) return;
        // From afar thin ones are ribbons.
        var corners = detail switch
        {
            BodyDetail.Portrait => 8,
            BodyDetail.Near => 6,
            _ => isThin ? 2 : 4,
        };
        var points = isFar ? line.Points : Round(line.Points, detail == BodyDetail.Portrait ? 3 : 2);
        var places = points.ConvertAll(point => new Vector3(point.X * side, point.Y, point.Z));
        var rings = new List<MeshVertex[]>();
        for (var i = 0; i < places.Count; i++)
        {
            var along = Vector3.Normalize(places[Math.Min(i + 1, places.Count - 1)] - places[Math.Max(i - 1, 0)]);
            // Across lies along the skull and the second axis points away from it, so Wide
            // broadens a string without lifting it off the head.
            var across = Vector3.Normalize(Vector3.Cross(along, places[i] - body.Head.Center));
            rings.Add(MeshBuilder.Ring(places[i], across * points[i].W * line.Wide, Vector3.Cross(across, along) * points[i].W, corners, At(i)));
        }
        mesh.AddTube(rings, At(0), At(places.Count - 1));

        // The swing grows evenly with the index: of five places with a swing of 0.8, the middle
        // one gets 0.4.
        MeshVertex At(int i) => Template(line.Swing * i / (places.Count - 1)) with { Position = places[i] };
    }

    /// <summary>Puts further points between them, on a smooth curve.</summary>
    private static List<Vector4> Round(List<Vector4> points, int parts)
    {
        var curve = new List<Vector4>();
        for (var i = 0; i + 1 < points.Count; i++)
        {
            // At both ends the missing neighbour is replaced by the end point itself.
            var (before, a, b, after) = (points[Math.Max(i - 1, 0)], points[i], points[i + 1], points[Math.Min(i + 2, points.Count - 1)]);
            for (var part = 0; part < parts; part++)
            {
                var t = part / (float)parts;
                // A Catmull-Rom curve: at t = 0 it gives exactly a, so the given points stay on
                // it. The radius in W is smoothed along with the place.
                curve.Add(0.5f * (2 * a + (b - before) * t + (2 * before - 5 * a + 4 * b - after) * t * t + (3 * a - before - 3 * b + after) * t * t * t));
            }
        }
        // The loop stops short of each stretch's end, so the last point is added here. Three
        // points in 3 parts give 2 * 3 + 1 = 7.
        curve.Add(points[^1]);
        return curve;
    }
}
