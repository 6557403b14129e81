/*
 * Builds the head into the body's mesh: skull, nose and ears, then beard, hair, hair behind and
 * what is worn, each over the last. Surface gives the bare skull's place for any direction, and
 * Add keeps a function of the same kind that each HeadCover replaces with its own outside. The
 * order of the pieces is therefore the order of the layers. Surface reads the head's shape from a
 * field, so Add has to set that before anything else.
 */
using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>Skull, nose, ears and what lies on them. Every direction from the head's middle has its place on the skull, and above it on each piece.</summary>
internal sealed class HeadMeshBuilder(MeshBuilder mesh, BodyShape shape, BodyDetail detail)
{
    private readonly int joint = shape.Skeleton.Find("head");
    private readonly bool isFar = detail >= BodyDetail.Pitch;
    private HeadShape head = null!;

    public void Add(FootballerLook look)
    {
        // An unknown head throws here, whereas an unknown piece is simply left out.
        head = shape.Heads[look.Head];
        // Counts taken before the skull is added, so the pieces know where the head begins in the
        // mesh.
        var first = (mesh.Vertices.Count, mesh.Indices.Count);
        AddSkull();
        AddNoseAndEars();
        Func<Vector3, Vector3> surface = Surface;
        AddPiece(shape.Beards, look.Beard, BodySlot.Hair);
        // Hair is covered if the worn piece has a lower line but no upper one, and so closes over
        // the crown. HeadCover.Outside raises the surface on the same condition.
        AddPiece(shape.Hairs, look.Hair, BodySlot.Hair, isCovered: shape.Worn.GetValueOrDefault(look.Worn) is { Line.Count: > 0, Top.Count: 0 });
        AddPiece(shape.Behinds, look.Behind, BodySlot.Hair);
        AddPiece(shape.Worn, look.Worn, BodySlot.Worn);

        void AddPiece(Dictionary<string, HeadPiece> known, string name, BodySlot slot, bool isCovered = false)
        {
            if (!known.TryGetValue(name, out var piece)) return;
            // What lies under a piece is built first and has then already raised the surface. A
            // name that isn't known ends the chain; pieces that name each other in a circle would
            // never end it.
            AddPiece(known, piece.Under, slot);
            var cover = new HeadCover(piece, surface);
            new HeadPieceMeshBuilder(mesh, shape, piece, cover, slot, detail).Add(first);
            new HeadOrnamentMeshBuilder(mesh, shape, cover, slot, detail).Add(piece, head.Wide, isCovered);
            surface = cover.Outside;
        }
    }

    private Vector3 Surface(Vector3 direction)
    {
        var power = shape.Head.Power;
        // Power 2 gives a ball, higher ones a boxier skull: halfway between two axes, 4 reaches
        // 0.84 along each instead of 0.71. The direction's length doesn't matter, but it must not
        // be zero.
        var reach = MathF.Pow(MathF.Pow(MathF.Abs(direction.X), power) + MathF.Pow(MathF.Abs(direction.Y), power) + MathF.Pow(MathF.Abs(direction.Z), power), -1 / power);
        var place = direction * reach;
        var (down, up) = (MathF.Max(0, -place.Y), MathF.Max(0, place.Y));
        place.X *= head.Wide * (1 - head.Jaw * down * down - 0.06f * up * up);
        // The chin is a length, so it is divided by the size that the last line multiplies in
        // again.
        place.Z = place.Z * (1 - 0.10f * down * down) + head.Chin / shape.Head.Size.Z * down;
        return shape.Head.Center + place * shape.Head.Size;
    }

    private void AddSkull()
    {
        var template = BodyMeshBuilder.Vertex(joint, BodySlot.Face);
        var (segments, rows) = detail switch
        {
            BodyDetail.Portrait => (shape.Head.Segments * 5 / 3, shape.Head.Rows + 5),
            BodyDetail.Near => (shape.Head.Segments, shape.Head.Rows),
            BodyDetail.Pitch => ((shape.Head.Segments * 2 + 1) / 3, shape.Head.Rows - 3),
            _ => ((shape.Head.Segments + 1) / 2, shape.Head.Rows - 4),
        };
        var rings = new List<MeshVertex[]>();
        // Rings run from below upwards without the two poles, which close the tube as single
        // points. Plain takes four rows away, so the shape needs at least six for one ring to
        // remain.
        for (var row = 1; row < rows; row++)
        {
            var height = MathF.PI * (row / (float)rows - 0.5f);
            rings.Add([.. Enumerable.Range(0, segments).Select(k => template with { Position = Surface(MeshBuilder.Direction(height, k * MathF.Tau / segments)) })]);
        }
        mesh.AddTube(rings, template with { Position = Surface(-Vector3.UnitY) }, template with { Position = Surface(Vector3.UnitY) });
    }

    private void AddNoseAndEars()
    {
        var (template, middle, size) = (BodyMeshBuilder.Vertex(joint, BodySlot.Skin), shape.Head.Center, shape.Head.Size);
        var (segments, rows) = isFar ? (4, 3) : (6, 4);
        mesh.AddBall(middle + new Vector3(0, -0.030f, size.Z + 0.008f), new Vector3(0.030f, 0.026f, 0.030f) * head.Nose, segments, rows, template);
        foreach (var side in (ReadOnlySpan<int>)[1, -1])
            mesh.AddBall(middle + new Vector3(side * (size.X * head.Wide + 0.004f), -0.020f, -0.012f), new Vector3(0.034f, 0.052f, 0.040f) * head.Ear, segments, rows, template);
    }
}
