/*
 * Lays a cover over a head that is already in the mesh, then adds its curls and braids. Add must
 * run while the head is the last thing in the mesh, because Hide takes everything from the given
 * vertex and index to the end as head. Places are given as a height in radians above the head's
 * middle and an angle around it, counted from the front (+Z) towards +X. The HeadCover turns these
 * into edges, thickness and positions, so all the parts follow the same skull.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Game.Match.Pitch;

/// <summary>Hair, a beard or a cap: what it lies on once more, further out, between two lines; with curls or braids.</summary>
internal sealed class HeadPieceMeshBuilder(MeshBuilder mesh, BodyShape body, HeadPiece piece, HeadCover cover, BodySlot slot, BodyDetail detail)
{
    private const uint Strand = 0x0000FF00;

    /// <summary>How deep the piece's edges end in the head.</summary>
    private const float Tuck = 0.022f;

    /// <summary>How deep the head is sunk where the piece covers it: its coarse triangles would come through.</summary>
    private const float Sunk = 0.03f;

    private readonly bool isFar = detail >= BodyDetail.Pitch;
    private readonly MeshVertex template = BodyMeshBuilder.Vertex(body.Skeleton.Find("head"), slot);

    /// <param name="head">The head's first vertex and index: what the piece hides of it is taken out.</param>
    public void Add((int Vertex, int Index) head)
    {
        if (piece.Line.Count == 0) return;
        // A piece with an upper edge leaves the crown bare, so the head under it must stay whole.
        if (piece.Top.Count == 0) Hide(head.Vertex, head.Index);
        AddCover();
        if (piece.Curls > 0) AddCurls();
        // Spreads the braids evenly between -0.8 and 0.8: five of them lie at -0.64, -0.32, 0,
        // 0.32 and 0.64.
        for (var i = 0; i < piece.Braids; i++) AddBraid(((i + 0.5f) / piece.Braids * 2 - 1) * 0.8f);
    }

    private void Hide(int firstVertex, int firstIndex)
    {
        // Runs backwards, so that taking out a triangle does not move those still to be checked.
        // Only indices go; the vertices stay, and the other triangles keep their numbers.
        for (var i = mesh.Indices.Count - 3; i >= firstIndex; i -= 3)
            if (IsHidden(mesh.Indices[i]) && IsHidden(mesh.Indices[i + 1]) && IsHidden(mesh.Indices[i + 2])) mesh.Indices.RemoveRange(i, 3);
        // What is left under the cover sinks towards the middle. The span reaches the vertex
        // inside the list, so nothing has to be written back.
        for (var i = firstVertex; i < mesh.Vertices.Count; i++)
            if (!StandsOut(i) && DepthOf(i) > 0.06f) CollectionsMarshal.AsSpan(mesh.Vertices)[i].Position -= Vector3.Normalize(mesh.Vertices[i].Position - body.Head.Center) * Sunk;

        // All three corners must lie well above the edge, about 6 degrees or 14 for what stands
        // out. Triangles across the edge stay, so no gap opens there.
        bool IsHidden(int vertex) => DepthOf(vertex) > (StandsOut(vertex) ? 0.24f : 0.1f);

        // Ears do.
        bool StandsOut(int vertex) => mesh.Vertices[vertex].TexCoord2.Y == (float)BodySlot.Skin;

        // Radians above the edge.
        float DepthOf(int vertex)
        {
            var direction = Vector3.Normalize((mesh.Vertices[vertex].Position - body.Head.Center) / body.Head.Size);
            // The clamp keeps rounding from pushing Y past 1, where Asin gives NaN.
            return MathF.Asin(Math.Clamp(direction.Y, -1, 1)) - cover.LineAt(MathF.Atan2(direction.X, direction.Z));
        }
    }

    private void AddCover()
    {
        var (rows, columns) = detail switch
        {
            BodyDetail.Portrait => (8, 30),
            BodyDetail.Near => (5, 18),
            BodyDetail.Pitch => (4, 12),
            _ => (3, 10),
        };
        var (isOpen, hasTop, (from, length)) = (!cover.IsRound, piece.Top.Count > 0, cover.Reach);
        if (hasTop) rows = (rows + 1) / 2;
        // An open cover needs a column at both ends: half a round at 30 columns makes 15 steps and
        // 16 columns.
        if (isOpen) columns = (int)MathF.Ceiling(columns * length / MathF.Tau) + 1;
        var hasGrooves = !isOpen && !hasTop;
        // Every how many columns a groove runs: 30 columns with 6 grooves give 5. At least 2, so
        // that grooves never lie side by side. Grooves must not be 0, even for a piece that shows
        // none.
        var groove = Math.Max(2, columns / piece.Grooves);
        var plain = piece.IsStubble ? template with { TexCoord2 = new Vector2(1, (float)BodySlot.Stubble) } : template;
        var rings = new List<MeshVertex[]>();
        // The first and last rings turn in under the edges. From afar a sharp edge is enough for hair.
        var isSharp = isFar && !hasTop;
        // Without an upper edge row 0 would be the crown, which is a single point added at the
        // end. With one, row -1 is tucked in and row 0 is the edge.
        for (var row = hasTop ? -1 : 1; row <= (isSharp ? rows : rows + 1); row++)
        {
            var ring = new MeshVertex[columns];
            // Clamped, so a tucked ring keeps its edge's height and differs only in depth.
            var down = Math.Clamp(row, 0, rows) / (float)rows;
            var isEdge = row == rows || (hasTop && row == 0);
            for (var k = 0; k < columns; k++)
            {
                // An open cover's last column lands on its far end; a round one stops a step
                // before the first. The swirl fades to 0 at the lower edge.
                var around = from + length * k / (isOpen ? columns - 1 : columns) + (hasGrooves ? piece.Swirl * (1 - down) : 0);
                var height = float.Lerp(cover.TopAt(around), cover.LineAt(around), down);
                var isTucked = row < 0 || row > rows || (isOpen && (k == 0 || k == columns - 1));
                var isGroove = hasGrooves && k % groove == 0 && row > 1;
                // An edge keeps 0.55 of the thickness, while a sharp one dips just under the skin
                // instead. With a thickness of 0.05, a groove of 0.22 leaves 0.039.
                var thickness = isTucked ? -Tuck : cover.ThicknessAt(height, around) * (!isEdge ? 1 : isSharp ? -0.1f : 0.55f) * (isGroove ? 1 - piece.Groove : 1);
                ring[k] = plain with { Position = cover.At(MeshBuilder.Direction(height, around), thickness), ColorBytes = plain.ColorBytes | (isGroove ? Strand : 0) };
            }
            rings.Add(ring);
        }
        // A band with an upper edge stays open at both ends; otherwise the crown point closes the
        // tube.
        if (isOpen) mesh.AddSheet(rings);
        else mesh.AddTube(rings, hasTop ? null : plain with { Position = cover.At(Vector3.UnitY, cover.ThicknessAt(MathF.PI / 2, 0)) });
    }

    /// <summary>Domes at even distances over the whole cover, on a spiral from the crown down.</summary>
    private void AddCurls()
    {
        const float goldenAngle = 2.39996f;
        // From afar fewer but larger curls cover the same area.
        var (count, corners, rows, size) = detail switch
        {
            BodyDetail.Portrait => (48, 7, 3, piece.Curls),
            BodyDetail.Near => (36, 6, 2, piece.Curls * 1.15f),
            _ => (15, 4, 2, piece.Curls * 1.6f),
        };
        for (var i = 0; i < count; i++)
        {
            var around = i * goldenAngle;
            // Even steps in the sine of the height give each curl the same area on a ball. The
            // lowest ones stop 1.8 curl sizes above the edge, measured in that sine.
            var height = MathF.Asin(1 - (i + 0.5f) / count * (1 - MathF.Sin(cover.LineAt(around)) - piece.Curls * 1.8f));
            var direction = MeshBuilder.Direction(height, around);
            var foot = cover.At(direction, cover.ThicknessAt(height, around) - size * 0.4f);
            var (side, other) = MeshBuilder.Across(direction);
            var rings = new List<MeshVertex[]>();
            for (var row = 0; row < rows; row++)
            {
                // Rings on a quarter circle: three rows stand at 0, 30 and 60 degrees, and the tip
                // closes the dome at 90.
                var (up, wide) = MathF.SinCos(row * MathF.PI / 2 / rows);
                rings.Add(MeshBuilder.Ring(foot + direction * up * size, side * wide * size, other * wide * size, corners, template));
            }
            mesh.AddTube(rings, isFar ? null : template with { Position = foot - direction * size * 0.5f }, template with { Position = foot + direction * size });
        }
    }

    /// <summary>A ridge over the head, along its length.</summary>
    /// <param name="side">How far from the middle, -1 to 1.</param>
    private void AddBraid(float side)
    {
        var steps = isFar ? 8 : 14;
        // The radius of the slice through a unit ball at this side; side must stay between -1 and
        // 1.
        var level = MathF.Sqrt(1 - side * side);
        // The angles at which the slice meets the front and back edges, going over the top. With
        // side 0.6, level is 0.8; edge sines of 0.4 in front and -0.4 behind give 30 and 210
        // degrees. The limits of 0.95 keep Asin in its range.
        var front = MathF.Asin(MathF.Min(0.95f, MathF.Sin(cover.LineAt(0)) / level));
        var back = MathF.PI - MathF.Asin(MathF.Max(-0.95f, MathF.Sin(cover.LineAt(MathF.PI)) / level));
        var rings = new List<MeshVertex[]>();
        for (var i = 0; i <= steps; i++)
        {
            var (sin, cos) = MathF.SinCos(float.Lerp(front, back, i / (float)steps));
            // High and low steps take turns, which makes the plait's knots; both ends run out
            // flat.
            var high = i == 0 || i == steps ? 0 : isFar ? 0.008f : i % 2 == 0 ? 0.026f : 0.017f;
            rings.Add(isFar
                ? [At(-0.11f, -0.01f), At(0, high), At(0.11f, -0.01f)]
                : [At(-0.115f, -0.01f), At(-0.08f, high * 0.6f), At(0, high), At(0.08f, high * 0.6f), At(0.115f, -0.01f)]);

            // The outer points lie 0.01 below the cover's top thickness, so the ridge has no open
            // rim.
            MeshVertex At(float aside, float above) =>
                template with { Position = cover.At(Vector3.Normalize(new Vector3(side + aside, sin * level, cos * level)), piece.Thickness.X + above) };
        }
        mesh.AddSheet(rings);
    }
}
