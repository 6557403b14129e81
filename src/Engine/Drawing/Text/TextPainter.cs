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

        var place = PixelGrid.Align(new Vector2(corner.X, corner.Y + block.Box.Y), world, batcher.PixelsPerUnit, fits: MathF.Abs(wanted - scale) < 0.001f);
        var (plain, ink) = (BatchVertex.Pack(color), BatchVertex.Pack(TextStyle.Ink.WithAlpha(color.A)));
        var unit = 1 / scale;
        foreach (ref readonly var letter in CollectionsMarshal.AsSpan(letters))
        {
            if (letter.Character >= block.VisibleCharacters) continue;
            var tint = letter.IsInk ? ink : letter.Color is { } own ? BatchVertex.Pack(own.WithAlpha(own.A * color.A)) : plain;
            var size = letter.Texture.Pixels.Size * unit;
            var rect = new Rect(letter.X * unit, -letter.Y * unit - size.Y, size.X, size.Y);
            Batcher.SetQuad(batcher.AddQuads(letter.Texture.Texture, 1), letter.Texture.Part, rect, place, tint);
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
                letters.Add(new Letter(picture.Texture, x + picture.Left, y + picture.Top, glyph.Character, isInk, glyph.Color));
            }
        }
    }

    /// <summary>X and Y in pixels from the box's upper left corner, y down.</summary>
    private readonly record struct Letter(TexturePart Texture, float X, float Y, int Character, bool IsInk, Color? Color);
}
