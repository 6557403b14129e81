/*
 * Turns a BodyShape into one mesh whose vertices carry their joints, for a given look, level of
 * detail and choice of gloves. Build adds each part as a tube of rings, has HeadMeshBuilder add
 * the head to the same MeshBuilder, then shades the vertices and mirrors the whole. Shading comes
 * after the last part because it goes over finished vertices, and before mirroring because its
 * balls are placed on the described sides. Vertices gather in a field, so BodyMeshes takes a fresh
 * builder for each mesh.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Game.Match.Pitch;

/// <summary>How closely one looks at a footballer.</summary>
public enum BodyDetail
{
    /// <summary>One to three fill the picture.</summary>
    Portrait,
    /// <summary>
    /// Segment counts in the shape are used unchanged at this level; the others are scaled from
    /// them. The order of the levels matters, as everything from Pitch on counts as far.
    /// </summary>
    Near,

    /// <summary>The whole pitch is seen.</summary>
    Pitch,

    /// <summary>For graphics cards that the processor has to play.</summary>
    Plain,
}

/// <summary>
/// Builds a footballer as one mesh. Each vertex knows two joints and the first one's weight, its slot, how dark it lies (red) and, in the
/// hair, the strands (green).
/// </summary>
internal sealed class BodyMeshBuilder(BodyShape shape, BodyDetail detail)
{
    private readonly MeshBuilder mesh = new();
    private readonly Skeleton skeleton = shape.Skeleton;

    private bool IsFar => detail >= BodyDetail.Pitch;

    public Mesh Build(FootballerLook look, bool withGloves)
    {
        foreach (var part in shape.Parts)
        {
            if (detail == BodyDetail.Plain && part.Name == "thumb") continue;
            AddPart(part, isRight: false, withGloves);
            if (part.BothSides) AddPart(part, isRight: true, withGloves);
        }
        new HeadMeshBuilder(mesh, shape, detail).Add(look);
        Darken();
        // The shape is described with its left side at +x; in the world left is -x.
        mesh.Mirror(new Vector3(-1, 1, 1));
        return mesh.Build();
    }

    public static MeshVertex Vertex(int joint, BodySlot slot) => Vertex(joint, joint, 1, slot);

    /// <summary>
    /// The first joint gets the weight, the other one the rest; with a single joint both are the
    /// same and the weight is 1. Red starts full, which means unshaded, and green at 0, which means
    /// no strands.
    /// </summary>
    public static MeshVertex Vertex(int joint, int other, float weight, BodySlot slot) =>
        new() { TexCoord = new Vector2(joint, other), TexCoord2 = new Vector2(weight, (float)slot), ColorBytes = MeshVertex.Pack(new Color(1, 0, 0)) };

    private void AddPart(BodyPart part, bool isRight, bool withGloves)
    {
        // Bare hands are the glove part in the skin's slot. Thickness follows the slot chosen
        // here, so hands grow by 1.28 only when gloves are worn.
        var slot = part.Slot == BodySlot.Gloves && !withGloves ? BodySlot.Skin : part.Slot;
        var (side, thickness) = (isRight ? -1 : 1, slot == BodySlot.Gloves ? 1.28f : 1);
        var rings = new List<MeshVertex[]>();
        foreach (var ring in Thin(part.Rings))
        {
            var joint = Joint(part.Joint, isRight);
            var template = ring.Other is { } other ? Vertex(joint, Joint(other, isRight), 1 - ring.Share, slot) : Vertex(joint, slot);
            rings.Add([.. Enumerable.Range(0, Segments(part.Segments)).Select(k => template with { Position = At(ring, (k + 0.5f) * MathF.Tau / Segments(part.Segments)) })]);
        }
        mesh.AddTube(rings, part.ClosedAtStart ? Cap(rings[0], rings[1]) : null, part.ClosedAtEnd ? Cap(rings[^1], rings[^2]) : null);

        Vector3 At(BodyRing ring, float angle)
        {
            // Half a step of offset keeps the ring symmetric, so only its centre has to change
            // sides and both sides run in the same direction. The power bulges the ellipse: at 45
            // degrees a roundness of 2 gives 0.71 of the half width, 4 gives 0.84.
            var (sin, cos) = MathF.SinCos(angle);
            var half = ring.Half * thickness;
            var x = ring.Center.X * side + half.X * MathF.Sign(cos) * MathF.Pow(MathF.Abs(cos), 2 / ring.Roundness);
            var y = ring.Center.Y + half.Y * MathF.Sign(sin) * MathF.Pow(MathF.Abs(sin), 2 / ring.Roundness);
            return part.AlongZ ? new Vector3(x, MathF.Max(y, 0.002f), ring.At) : new Vector3(x, ring.At, y);
        }
    }

    /// <summary>
    /// Twelve segments become 20, 12, 8 and 6, from Portrait to Plain.
    /// </summary>
    private int Segments(int near) => detail switch
    {
        BodyDetail.Portrait => near * 5 / 3,
        BodyDetail.Near => near,
        BodyDetail.Pitch => Math.Max(5, (near * 2 + 1) / 3),
        _ => Math.Max(5, (near + 1) / 2),
    };

    /// <summary>From afar, rings that lie nearly on the line between their neighbours are left out.</summary>
    private List<BodyRing> Thin(List<BodyRing> all)
    {
        // A copy, because the rings belong to the shape that all levels share.
        List<BodyRing> rings = [.. all];
        for (var i = 1; IsFar && i + 1 < rings.Count; i++)
        {
            var (a, ring, b) = (rings[i - 1], rings[i], rings[i + 1]);
            var t = (ring.At - a.At) / (b.At - a.At);
            var (center, half) = (Vector2.Abs(ring.Center - Vector2.Lerp(a.Center, b.Center, t)), Vector2.Abs(ring.Half - Vector2.Lerp(a.Half, b.Half, t)));
            var off = MathF.Max(MathF.Max(center.X, center.Y), MathF.Max(half.X, half.Y));
            // The first and last ring always stay. After a removal the loop steps past the ring
            // that moved up, so two neighbours never go together. Rings at equal places make t
            // infinite or NaN, which fails the range test and keeps them.
            if (t is > 0 and < 1 && off < (detail == BodyDetail.Pitch ? 0.012f : 0.020f)) rings.RemoveAt(i);
        }
        return rings;
    }

    private int Joint(string name, bool isRight)
    {
        // Names are those of the left side: "legL" becomes "legR" on the right, while "head"
        // serves both.
        var joint = skeleton.Find(isRight && name.EndsWith('L') ? name[..^1] + "R" : name);
        return joint >= 0 ? joint : throw new FormatException($"\"{shape.Name}\": its skeleton has no joint \"{name}\".");
    }

    private static MeshVertex Cap(MeshVertex[] ring, MeshVertex[] next)
    {
        var (middle, before) = (Middle(ring), Middle(next));
        // The tip lies beyond the end by 35% of the gap between the last two rings, 0.035 for a
        // gap of 0.1, so a closed part needs two rings.
        return ring[0] with { Position = middle + (middle - before) * 0.35f };

        static Vector3 Middle(MeshVertex[] points) => points.Aggregate(Vector3.Zero, (sum, point) => sum + point.Position) / points.Length;
    }

    /// <summary>Soft shade where parts of the body are near each other, from a few balls that stand for them.</summary>
    private void Darken()
    {
        (Vector3 Center, float Radius, string Joint)[] balls =
        [
            (new(0, 1.32f, 0), 0.24f, "head"), (new(0, 0.87f, 0), 0.17f, "chest"), (new(0, 0.64f, 0), 0.16f, "hips"),
            (new(0.112f, 0.40f, 0), 0.09f, "legL"), (new(-0.112f, 0.40f, 0), 0.09f, "legR"),
            (new(0.112f, 0.2f, 0), 0.07f, "shinL"), (new(-0.112f, 0.2f, 0), 0.07f, "shinR"),
        ];
        var joints = balls.Select(ball => skeleton.Find(ball.Joint)).ToArray();
        foreach (ref var vertex in CollectionsMarshal.AsSpan(mesh.Vertices))
        {
            var light = 1f;
            for (var i = 0; i < balls.Length; i++)
            {
                // A ball casts no shade on vertices whose first joint is its own.
                if ((int)vertex.TexCoord.X == joints[i]) continue;
                var way = balls[i].Center - vertex.Position;
                var (distance, radius) = (way.Length(), balls[i].Radius);
                // Inside a ball the shade is fixed, which also keeps a distance of 0 out of the
                // division below.
                if (distance < radius * 0.9f)
                {
                    light *= 0.55f;
                    continue;
                }
                var facing = MathF.Max(0, Vector3.Dot(vertex.Normal, way / distance) * 0.75f + 0.25f);
                var strength = vertex.TexCoord2.Y <= (float)BodySlot.Face ? 0.55f : 0.9f;
                // Shade fades with the square of the distance: a shirt vertex facing a ball two
                // radii away keeps 1 - 0.9 * 0.25 = 0.775 of its light, bare skin 0.8625.
                light *= 1 - strength * facing * MathF.Min(1, radius * radius / (distance * distance));
            }
            // Only the lowest byte, red, is replaced, so the hair's strands in green survive.
            vertex.ColorBytes = vertex.ColorBytes & 0xFFFFFF00 | (uint)(255 * Math.Clamp(light, 0.25f, 1));
        }
    }
}
