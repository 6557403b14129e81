using System.Numerics;

namespace Engine;

/// <summary>While active, cuts a hole with soft, round edges out of a plain image: a darkened screen shows what lies under this object's rectangle.</summary>
[Requires(typeof(RectTransform))]
public sealed class SoftMask : Component
{
    /// <summary>Parts of a round corner.</summary>
    private const int CornerParts = 5;

    /// <summary>The darkening layer. It may have several holes, one above the other.</summary>
    [Serialized] public Image? Layer { get; set; }

    /// <summary>Units inside the rectangle over which the hole opens.</summary>
    [Serialized] public float Softness { get; set; } = 40;

    protected internal override void OnActivated()
    {
        if (Layer is not null) (Layer.Holes ??= []).Add(this);
    }

    protected internal override void OnDeactivated() => Layer?.Holes?.Remove(this);

    /// <summary>Fills the layer around its holes: each one has a strip of it to itself.</summary>
    internal static void DrawAround(List<SoftMask> holes, Batcher batcher, RectTransform layer, in Matrix4x4 place, Color color)
    {
        holes.Sort(static (a, b) => a.RectTransform.WorldCenter.Y.CompareTo(b.RectTransform.WorldCenter.Y));
        var (all, bottom) = (layer.Rect, layer.Rect.Y);
        for (var i = 0; i < holes.Count; i++)
        {
            var hole = holes[i].InLayer(layer);
            var top = i + 1 < holes.Count ? (hole.Top + holes[i + 1].InLayer(layer).Y) / 2 : all.Top;
            holes[i].DrawAround(batcher, Rect.Between(new Vector2(all.X, bottom), new Vector2(all.Right, top)), hole, place, color);
            bottom = top;
        }
    }

    private void DrawAround(Batcher batcher, Rect all, Rect open, in Matrix4x4 place, Color color)
    {
        var hole = all.Intersect(open);
        batcher.Fill(Rect.Between(all.Min, new Vector2(all.Right, hole.Y)), place, color);
        batcher.Fill(Rect.Between(new Vector2(all.X, hole.Top), all.Max), place, color);
        batcher.Fill(Rect.Between(new Vector2(all.X, hole.Y), new Vector2(hole.X, hole.Top)), place, color);
        batcher.Fill(Rect.Between(new Vector2(hole.Right, hole.Y), new Vector2(all.Right, hole.Top)), place, color);
        DrawEdges(batcher, hole, place, color);
    }

    /// <summary>From the dark rim to the open middle, counterclockwise from the upper right corner.</summary>
    private void DrawEdges(Batcher batcher, Rect hole, Matrix4x4 place, Color color)
    {
        var soft = MathF.Min(Softness, MathF.Min(hole.Width, hole.Height) / 2);
        if (soft <= 0) return;
        var (dark, clear) = (BatchVertex.Pack(color), BatchVertex.Pack(Color.Clear));
        for (var corner = 0; corner < 4; corner++)
        {
            var (middle, next) = (MiddleOf(corner), MiddleOf(corner + 1));
            for (var part = 0; part < CornerParts; part++)
                Fill(OnArc(middle, corner, part), middle + Outwards(corner) * soft, OnArc(middle, corner, part + 1), middle, firstClear: 3);
            Fill(OnArc(middle, corner + 1, 0), OnArc(next, corner + 1, 0), next, middle, firstClear: 2);
        }

        static Vector2 Outwards(int corner) => new(corner % 4 is 0 or 3 ? 1 : -1, corner % 4 < 2 ? 1 : -1);

        Vector2 MiddleOf(int corner) => hole.Center + Outwards(corner) * (hole.Size / 2 - new Vector2(soft));

        Vector2 OnArc(Vector2 middle, int corner, int part)
        {
            var (sin, cos) = MathF.SinCos((corner + (float)part / CornerParts) * MathF.PI / 2);
            return middle + new Vector2(cos, sin) * soft;
        }

        // A quad is two triangles, which part along the line from the first corner to the third.
        void Fill(Vector2 a, Vector2 b, Vector2 c, Vector2 d, int firstClear)
        {
            var corners = batcher.AddQuads(Texture.White, 1);
            ReadOnlySpan<Vector2> points = [a, b, c, d];
            for (var i = 0; i < 4; i++)
            {
                corners[i].Position = Vector3.Transform(new Vector3(points[i], 0), place);
                corners[i].TexCoord = new Vector2(0.5f);
                corners[i].Color = i < firstClear ? dark : clear;
            }
        }
    }

    private Rect InLayer(RectTransform layer)
    {
        var own = RectTransform.Rect;
        var (a, b) = (layer.ToLocal(RectTransform.ToWorld(new Vector3(own.Min, 0))), layer.ToLocal(RectTransform.ToWorld(new Vector3(own.Max, 0))));
        return Rect.Between(new Vector2(a.X, a.Y), new Vector2(b.X, b.Y));
    }
}
