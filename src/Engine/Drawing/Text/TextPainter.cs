using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Keeps the letters' pictures and places of one text, ready to be handed to the batcher.</summary>
internal sealed class TextPainter
{
    /// <summary>Part of the full size.</summary>
    private const float Unreadable = 0.3f;

    private readonly List<Letter> letters = [];
    private int generation = -1;
    private float scale, lastScale;

    public void Forget() => generation = -1;

    public void Draw(Batcher batcher, TextBlock block, TextLayout layout, Vector2 corner, in Matrix4x4 world, Color color)
    {
        var wanted = batcher.PixelsPerUnit * new Vector2(world.M11, world.M12).Length();
        // While a text grows or shrinks its pictures are stretched; when it rests they are made anew, sharp.
        var settled = wanted == lastScale;
        lastScale = wanted;
        // One that is too small to be read is about to pop up, or to turn over: it is made for its full size at once.
        var isReadable = wanted > batcher.PixelsPerUnit * Unreadable;
        if (generation != GlyphCache.Current.Generation || (settled && isReadable && MathF.Abs(wanted - scale) > 0.001f))
            Build(block, layout, MathF.Max(isReadable ? wanted : batcher.PixelsPerUnit, 0.01f));

        var place = PixelGrid.Align(batcher, new Vector2(corner.X, corner.Y + block.Box.Y), world, fits: MathF.Abs(wanted - scale) < 0.001f);
        var (plain, ink) = (BatchVertex.Pack(color), BatchVertex.Pack(TextStyle.Ink.WithAlpha(color.A)));
        var span = CollectionsMarshal.AsSpan(letters);
        for (var first = 0; first < span.Length;)
        {
            var end = first + 1;
            while (end < span.Length && span[end].Texture == span[first].Texture) end++;
            var corners = batcher.AddQuads(span[first].Texture, end - first);
            for (; first < end; first++, corners = corners[4..])
            {
                ref readonly var letter = ref span[first];
                var tint = letter.IsInk ? ink : letter.Color is { } own ? BatchVertex.Pack(own.WithAlpha(own.A * color.A)) : plain;
                // A letter that does not show yet is a point.
                Batcher.SetQuad(corners[..4], letter.Part, letter.Character < block.VisibleCharacters ? letter.Place : default, place, tint);
            }
        }
    }

    private void Build(TextBlock block, TextLayout layout, float pixelsPerUnit)
    {
        (generation, scale) = (GlyphCache.Current.Generation, pixelsPerUnit);
        letters.Clear();
        if (block.Style.Loud)
        {
            Add(block, layout, isInk: true, TextStyle.Outline, TextStyle.Drop);
            Add(block, layout, isInk: true, TextStyle.Outline, static _ => 0);
            Add(block, layout, isInk: false, TextStyle.Fattening, static _ => 0);
        }
        else
        {
            Add(block, layout, isInk: false, static _ => 0, static _ => 0);
        }
    }

    private void Add(TextBlock block, TextLayout layout, bool isInk, Func<float, float> stroke, Func<float, float> drop)
    {
        foreach (ref readonly var line in CollectionsMarshal.AsSpan(layout.Lines))
        {
            var (left, top) = (block.LineStart(line), block.TopOfText);
            for (var i = line.FirstGlyph; i < line.EndGlyph; i++)
            {
                var glyph = layout.Glyphs[i];
                var x = (left + glyph.X) * scale;
                var picture = GlyphCache.Current.Get(glyph.Face, glyph.Id, glyph.Size * scale, MathF.Round(stroke(glyph.Size) * scale * 4) / 4, ref x);
                if (picture.Texture is null) continue;
                var y = MathF.Round((top + glyph.Y + drop(glyph.Size)) * scale);
                var (corner, size) = (new Vector2(x + picture.Left, y + picture.Top) / scale, picture.Texture.Pixels.Size / scale);
                var place = new Rect(corner.X, -corner.Y - size.Y, size.X, size.Y);
                letters.Add(new Letter(picture.Texture.Texture, picture.Texture.Part, place, glyph.Character, isInk, glyph.Color));
            }
        }
    }

    /// <param name="Place">In units from the box's upper left corner, y up.</param>
    private readonly record struct Letter(Texture Texture, Rect Part, Rect Place, int Character, bool IsInk, Color? Color);
}
