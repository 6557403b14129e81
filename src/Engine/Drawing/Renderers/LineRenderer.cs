using System.Numerics;

namespace Engine;

/// <summary>A band through points of the world that always shows its broad side.</summary>
public class LineRenderer : Renderer
{
    private readonly List<Vector3> points = [];

    [Serialized] public float Width { get; set; } = 0.1f;
    [Serialized] public Color Color { get; set; } = Color.White;

    /// <summary>The last point's.</summary>
    [Serialized] public Color EndColor { get; set; } = Color.White;

    /// <summary>The last point's width, as a part of the first one's.</summary>
    [Serialized] public float Taper { get; set; } = 1;

    /// <summary>Null: plain. Its shader includes "canvas.glsl"; uv.x runs along the line from 0 to 1.</summary>
    [Serialized] public Material? Material { get; set; }

    public override bool IsTransparent => true;

    public IReadOnlyList<Vector3> Points => points;

    public void SetPoints(params ReadOnlySpan<Vector3> places)
    {
        points.Clear();
        points.AddRange(places);
    }

    public override void Draw(RenderContext context, Material? replacement = null)
    {
        if (points.Count < 2 || replacement is not null) return;
        var batcher = context.BeginFlat();
        batcher.Material = Material;
        var eye = context.Camera.Transform.Position;
        for (var i = 0; i + 1 < points.Count; i++)
        {
            var (a, b) = (points[i], points[i + 1]);
            if (Vector3.DistanceSquared(a, b) < 1e-5f) continue;
            var side = Vector3.Normalize(Vector3.Cross(b - a, eye - a)) * Width / 2;
            var (from, to) = ((float)i / (points.Count - 1), (float)(i + 1) / (points.Count - 1));
            var corners = batcher.AddQuads(Texture.White, 1);
            Set(ref corners[0], a, -side, from, 1);
            Set(ref corners[1], b, -side, to, 1);
            Set(ref corners[2], b, side, to, 0);
            Set(ref corners[3], a, side, from, 0);
        }
        context.EndFlat();
    }

    private void Set(ref BatchVertex corner, Vector3 place, Vector3 side, float along, float across)
    {
        corner.Position = place + side * (1 + (Taper - 1) * along);
        corner.TexCoord = new Vector2(along, across);
        corner.Color = BatchVertex.Pack(Color.Lerp(Color, EndColor, along));
    }
}
