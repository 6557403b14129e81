using System.Numerics;

namespace Engine;

/// <summary>While active, cuts a hole with soft edges out of a plain image: a darkened screen shows what lies under this object's rectangle.</summary>
[Requires(typeof(RectTransform))]
public sealed class SoftMask : Component
{
    /// <summary>The darkening layer.</summary>
    [Serialized] public Image? Layer { get; set; }

    /// <summary>Units inside the rectangle over which the hole opens.</summary>
    [Serialized] public float Softness { get; set; } = 40;

    protected internal override void OnActivated()
    {
        if (Layer is not null) Layer.Hole = this;
    }

    protected internal override void OnDeactivated()
    {
        if (Layer?.Hole == this) Layer.Hole = null;
    }

    /// <summary>Fills the layer around the hole.</summary>
    internal void DrawAround(Batcher batcher, RectTransform layer, in Matrix4x4 place, Color color)
    {
        var all = layer.Rect;
        var hole = all.Intersect(InLayer(layer));
        batcher.Fill(Rect.Between(all.Min, new Vector2(all.Right, hole.Y)), place, color);
        batcher.Fill(Rect.Between(new Vector2(all.X, hole.Top), all.Max), place, color);
        batcher.Fill(Rect.Between(new Vector2(all.X, hole.Y), new Vector2(hole.X, hole.Top)), place, color);
        batcher.Fill(Rect.Between(new Vector2(hole.Right, hole.Y), new Vector2(all.Right, hole.Top)), place, color);
        DrawEdges(batcher, hole, place, color);
    }

    /// <summary>Eight fields around the open middle, each clear on its inner side.</summary>
    private void DrawEdges(Batcher batcher, Rect hole, in Matrix4x4 place, Color color)
    {
        var soft = MathF.Min(Softness, MathF.Min(hole.Width, hole.Height) / 2);
        if (soft <= 0) return;
        Span<float> x = [hole.X, hole.X + soft, hole.Right - soft, hole.Right];
        Span<float> y = [hole.Y, hole.Y + soft, hole.Top - soft, hole.Top];
        var (dark, clear) = (BatchVertex.Pack(color), BatchVertex.Pack(Color.Clear));
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                if (row == 1 && column == 1) continue;
                var corners = batcher.AddQuads(Texture.White, 1);
                // A quad is two triangles: they must part along the line from the hole's corner to its middle.
                var turn = row != 1 && column != 1 && (row == 0) != (column == 0) ? 1 : 0;
                for (var i = 0; i < 4; i++)
                {
                    var (right, up) = ((i + turn) % 4 is 1 or 2 ? 1 : 0, (i + turn) % 4 >= 2 ? 1 : 0);
                    var isInner = column + right is 1 or 2 && row + up is 1 or 2;
                    corners[i].Position = Vector3.Transform(new Vector3(x[column + right], y[row + up], 0), place);
                    corners[i].TexCoord = new Vector2(0.5f);
                    corners[i].Color = isInner ? clear : dark;
                }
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
