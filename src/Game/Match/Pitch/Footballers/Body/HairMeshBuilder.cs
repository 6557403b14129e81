/*
 * Adds a head of hair to a mesh that already holds the skull. Add first removes the skull's
 * triangles that the hair will hide, then lays a cap of rings from the crown to the hairline, and
 * last adds bun, tail and tufts. Removal has to come first because it tests every triangle from
 * the skull's first index to the end, and would take the hair as well. Cap, hairline and removal
 * share one measure of direction: height above the level and angle around from the front, both in
 * radians.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Game.Match.Pitch;

/// <summary>Hair: the skull's surface once more, further out, from the crown down to the hairline; with tufts, a bun or a tail.</summary>
internal sealed class HairMeshBuilder(MeshBuilder mesh, BodyShape body, HairShape hair, BodyDetail detail, Func<Vector3, Vector3> surface)
{
    private const uint Strand = 0x0000FF00;

    private readonly bool isFar = detail >= BodyDetail.Pitch;
    private readonly MeshVertex template = BodyMeshBuilder.Vertex(body.Skeleton.Find("head"), BodySlot.Hair);
    /// <summary>
    /// Bun, tail and band hang on this joint, so they can swing apart from the head.
    /// </summary>
    private readonly MeshVertex loose = BodyMeshBuilder.Vertex(body.Skeleton.Find("tail"), BodySlot.Hair);

    /// <param name="head">For its width.</param>
    /// <param name="skull">The skull's first index: what the hair hides of it is taken out.</param>
    public void Add(HeadShape head, int skull)
    {
        DropHidden(skull);
        AddCap();
        if (hair.Bun is { } bun) mesh.AddBall(bun.Center, bun.Size, isFar ? 7 : 9, isFar ? 5 : 6, loose);
        if (hair.Tail.Count > 0) AddTail();
        foreach (var tuft in hair.Tufts) AddTuft(tuft, head.Wide);
    }

    /// <summary>A value given at even steps from the front (0) to the back (pi).</summary>
    private static float Curve(ReadOnlySpan<float> values, float around)
    {
        // The angle is folded to 0 to pi, so left and right are alike: 3 pi / 2 reads the same as
        // pi / 2. With five values pi / 2 gives t = 2, exactly the third one.
        var t = MathF.Abs(MathF.IEEERemainder(around, MathF.Tau)) / MathF.PI * (values.Length - 1);
        // At the very back t equals the last index; the limit keeps i + 1 inside. At least two
        // values are needed.
        var i = Math.Min((int)t, values.Length - 2);
        t -= i;
        return float.Lerp(values[i], values[i + 1], t * t * (3 - 2 * t));
    }

    /// <summary>
    /// The line is given as sines: 0.5 means 30 degrees above the level. Values beyond -1 to 1
    /// would give NaN.
    /// </summary>
    private float LineAt(float around) => MathF.Asin(Curve(CollectionsMarshal.AsSpan(hair.Line), around));

    private void DropHidden(int skull)
    {
        // Runs backwards so that a removal doesn't shift triangles still to be tested. Only
        // indices go; the vertices stay, and other indices remain valid.
        for (var i = mesh.Indices.Count - 3; i >= skull; i -= 3)
            if (IsUnder(mesh.Indices[i]) && IsUnder(mesh.Indices[i + 1]) && IsUnder(mesh.Indices[i + 2])) mesh.Indices.RemoveRange(i, 3);

        bool IsUnder(int vertex)
        {
            var direction = (mesh.Vertices[vertex].Position - body.Head.Center) / body.Head.Size;
            // A margin of 0.16, about 9 degrees above the hairline, and the demand that all three
            // corners lie under it leave some skull beneath the edge, so no gap shows.
            return MathF.Asin(Math.Clamp(direction.Y / direction.Length(), -1, 1)) > LineAt(MathF.Atan2(direction.X, direction.Z)) + 0.16f;
        }
    }

    private void AddCap()
    {
        var (rows, segments) = detail switch
        {
            BodyDetail.Portrait => (8, 30),
            BodyDetail.Near => (5, 18),
            BodyDetail.Pitch => (4, 12),
            _ => (3, 10),
        };
        var rings = new List<MeshVertex[]>();
        // The last ring turns in under the edge.
        for (var row = 1; row <= rows + 1; row++)
        {
            var ring = new MeshVertex[segments];
            for (var k = 0; k < segments; k++)
            {
                // The swirl turns the rings most near the crown and is gone at the hairline, where
                // row equals rows.
                var around = k * MathF.Tau / segments + hair.Swirl * (1 - row / (float)rows);
                var height = float.Lerp(MathF.PI / 2, LineAt(around), MathF.Min(row, rows) / (float)rows);
                // With 30, 18 or 12 segments this marks six grooves, at every fifth, third or
                // second one. Fewer than six segments would divide by zero.
                var isGroove = k % (segments / 6) == 0 && row > 1;
                var direction = MeshBuilder.Direction(height, around);
                // The edge is thinned to 0.55, and the extra ring at the same height goes 0.012
                // below the skull, which closes the rim.
                var thickness = row > rows ? -0.012f : Thickness(direction, around, height) * (row == rows ? 0.55f : 1) * (isGroove ? 1 - hair.Groove : 1);
                ring[k] = template with { Position = surface(direction) + direction * thickness, ColorBytes = template.ColorBytes | (isGroove ? Strand : 0) };
            }
            rings.Add(ring);
        }
        // The crown is no ring but the tube's closing point, with the thickness that holds at the
        // top.
        mesh.AddTube(rings, template with { Position = surface(Vector3.UnitY) + Vector3.UnitY * Thickness(Vector3.UnitY, 0, MathF.PI / 2) });
    }

    private float Thickness(Vector3 direction, float around, float height)
    {
        var (top, front, side, back) = (hair.Thickness.X, hair.Thickness.Y, hair.Thickness.Z, hair.Thickness.W);
        var low = Curve([front, (front + side) / 2, side, (side + back) / 2, back], around);
        // Thickness turns from the side values to the top one late: at 30 degrees only 0.5 ^ 2.5 =
        // 18% of the way. Below the level the side values hold alone.
        var thickness = float.Lerp(low, top, MathF.Pow(MathF.Max(0, MathF.Sin(height)), 2.5f));
        // A ridge keeps full thickness along the middle and falls to that of the sides; at an x
        // equal to Ridge 37% of the difference is left.
        if (hair.Ridge > 0) thickness = float.Lerp(side, MathF.Max(thickness, top * 0.8f), MathF.Exp(-direction.X * direction.X / (hair.Ridge * hair.Ridge)));
        return thickness + hair.Bump.X * (MathF.Sin(around * hair.Bump.Y) * MathF.Cos(height) + MathF.Sin(height * hair.Bump.Y + around * 2) * 0.7f);
    }

    private void AddTail()
    {
        var rings = new List<MeshVertex[]>();
        // Each entry holds height, depth and radius, in the body's own coordinates, unlike tufts,
        // which count from the head's middle.
        foreach (var ring in hair.Tail)
        {
            rings.Add([.. Enumerable.Range(0, 8).Select(k =>
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / 8);
                return loose with { Position = new Vector3(cos * ring.Z, ring.X, ring.Y + sin * ring.Z * 0.8f) };
            })]);
        }
        mesh.AddTube(rings, end: loose with { Position = new Vector3(0, hair.Tail[^1].X - 0.05f, hair.Tail[^1].Y) });
        // The band lies in the trim's slot, so it is coloured like the shirt's trim and not like
        // the hair.
        if (hair.Band is { } band) mesh.AddBall(band.Center, band.Size, 7, 4, loose with { TexCoord2 = new Vector2(1, (float)BodySlot.Trim) });
    }

    /// <summary>A bent cone from the skull outwards.</summary>
    private void AddTuft(HairTuft tuft, float wide)
    {
        var stretch = new Vector3(wide, 1, 1);
        var (from, to) = (body.Head.Center + tuft.From * stretch, body.Head.Center + tuft.To * stretch);
        var outwards = Vector3.Normalize(from - body.Head.Center);
        var bend = (from + to) / 2 + outwards * 0.022f;
        var along = Vector3.Normalize(to - from);
        // Crossing with an axis nearly parallel to the tuft would give almost no length to
        // normalize, so one that runs along x is crossed with z. From and To must differ for the
        // same reason.
        var side = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.X) > 0.8f ? Vector3.UnitZ : Vector3.UnitX));
        var other = Vector3.Cross(along, side);
        var corners = isFar ? 4 : 5;
        MeshVertex[] Ring(Vector3 center, float radius) => [.. Enumerable.Range(0, corners).Select(k =>
        {
            var (sin, cos) = MathF.SinCos(k * MathF.Tau / corners);
            return template with { Position = center + (side * cos + other * sin) * radius };
        })];
        // The root starts 0.02 inside the surface, which hides the tube's open end.
        List<MeshVertex[]> rings = [Ring(from - outwards * 0.02f, tuft.Width), Ring(bend, tuft.Width * 0.8f)];
        if (!isFar) rings.Add(Ring(bend * 0.35f + to * 0.65f, tuft.Width * 0.46f));
        mesh.AddTube(rings, end: template with { Position = to });
    }
}
