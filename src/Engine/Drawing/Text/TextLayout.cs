/*
 * Lays text out in two stages, so that another width or size needs no new shaping. Shape stores
 * glyphs with their advances per unit of size, and the span that gives each its size and colour.
 * Break walks them, decides where lines end and has AddLine fill Glyphs, Lines and Size. Place and
 * MeasureWidth both work through Break, which replaces the earlier result, and both need Shape to
 * have run.
 */
using System.Numerics;

namespace Engine;

/// <summary>A glyph in its place: units from the text's upper left corner, y down, at its baseline.</summary>
internal readonly record struct PlacedGlyph(Face Face, ushort Id, int Character, float X, float Y, float Size, Color? Color);

internal readonly record struct TextLine(int FirstGlyph, int EndGlyph, int FirstCharacter, float Width, float Top, float Height);

/// <summary>Breaks shaped text into lines and places its glyphs. Measuring at another size reuses the shapes.</summary>
internal sealed class TextLayout
{
    /// <summary>From a line's middle down to its baseline, so that capitals stand in the middle.</summary>
    private const float BaselineBelowMiddle = 0.364f;

    private readonly List<TextSpan> spans = [];
    private readonly List<ShapedGlyph> shaped = [];
    /// <summary>
    /// Parallel to shaped: the same index gives a glyph's span, so both are cleared and filled
    /// together.
    /// </summary>
    private readonly List<TextSpan> spanOfGlyph = [];

    public List<PlacedGlyph> Glyphs { get; } = [];
    public List<TextLine> Lines { get; } = [];

    /// <summary>The text without tags.</summary>
    public string Plain { get; private set; } = "";

    public Vector2 Size { get; private set; }

    /// <summary>1, or less when the text was shrunk.</summary>
    public float Scale { get; private set; } = 1;

    public void Shape(string text, in TextStyle style)
    {
        Plain = text;
        spans.Clear();
        if (style.Rich && text.Contains('<')) Plain = RichText.Parse(text, style.Size, spans);
        else spans.Add(new TextSpan(0, text.Length, false, null, style.Size));

        shaped.Clear();
        spanOfGlyph.Clear();
        foreach (var span in spans)
        {
            var face = Fonts.Get(span.Bold ? 700 : style.Weight);
            for (var at = span.Start; at < span.End;)
            {
                var end = EndOfRun(at, span.End, face, out var runFace);
                runFace.Shape(Plain.AsSpan(at, end - at), at, shaped);
                at = end;
            }
            while (spanOfGlyph.Count < shaped.Count) spanOfGlyph.Add(span);
        }
    }

    /// <summary>Places all glyphs. Without a width, lines end only where the text breaks them.</summary>
    public void Place(in TextStyle style, float width, float height)
    {
        Scale = 1;
        Break(style, width);
        if (style.SmallestSize > 0 && style.SmallestSize < style.Size) Shrink(style, width, height);
        if (style.Wrap && Lines.Count > 1) Balance(style, width);
    }

    /// <summary>Not in proportion to the size: big loud letters stand further apart.</summary>
    public float MeasureWidth(in TextStyle style, float size)
    {
        // Scale, Glyphs, Lines and Size stay as measured here until Place runs again.
        Scale = size / style.Size;
        Break(style, float.PositiveInfinity);
        return Size.X;
    }

    private void Shrink(in TextStyle style, float width, float height)
    {
        if (!Overflows(width, height)) return;
        var (low, high) = (style.SmallestSize / style.Size, 1f);
        // Without wrapping the width grows with the size, so the answer is known at once.
        if (!style.Wrap) low = high = Math.Clamp(MathF.Min(width / MathF.Max(Size.X, 1), height > 0 ? height / MathF.Max(Size.Y, 1) : 1), low, 1);
        // Halves the range between a scale taken as fitting and one that overflows: from 0.5 and 1
        // it tries 0.75 first and ends after six rounds. Without wrapping both ends are equal and
        // nothing is tried.
        for (var i = 0; i < 8 && high - low > 0.01f; i++)
        {
            Scale = (low + high) / 2;
            Break(style, width);
            if (Overflows(width, height)) high = Scale;
            else low = Scale;
        }
        // The last trial may have overflowed, so the lines are broken once more at low, which is
        // the smallest allowed scale if no trial fitted.
        Scale = low;
        Break(style, width);
    }

    /// <summary>Makes the lines of each paragraph about equally long: no word is left alone in the last one.</summary>
    private void Balance(in TextStyle style, float width)
    {
        var (count, widths) = (Lines.Count, new float[Plain.AsSpan().Count('\n') + 1]);
        Array.Fill(widths, width);
        // Break reads the array that own points into. Finished paragraphs keep their found width
        // and later ones the full width, so additional lines come from the paragraph being
        // narrowed.
        foreach (ref var own in widths.AsSpan())
        {
            var (low, high) = (0f, width);
            while (high - low > Math.Max(1, width * 0.02f))
            {
                own = (low + high) / 2;
                Break(style, widths);
                // Cutting a word can leave the number of lines as it was, so the count alone would
                // let a width through that is too narrow.
                if (Lines.Count > count || Lines.Exists(BeginsInsideWord)) low = own;
                else high = own;
            }
            own = high;
        }
        Break(style, widths);
    }

    private bool BeginsInsideWord(TextLine line) => line.FirstCharacter > 0 && line.FirstCharacter < Plain.Length && Plain[line.FirstCharacter - 1] is not (' ' or '-' or '\n');

    /// <summary>
    /// Half a unit too much still counts as fitting; a height of 0 sets no limit.
    /// </summary>
    private bool Overflows(float width, float height) => Size.X > width + 0.5f || (height > 0 && Size.Y > height + 0.5f);

    private int EndOfRun(int start, int end, Face face, out Face runFace)
    {
        runFace = face;
        for (var at = start; at < end;)
        {
            var character = char.IsSurrogatePair(Plain, at) ? char.ConvertToUtf32(Plain, at) : Plain[at];
            // White space stays with the span's own face, so a space after substituted letters
            // ends their run. Math.Min keeps the cast from turning a code point above 0xFFFF into
            // an unrelated character.
            var fitting = char.IsWhiteSpace((char)Math.Min(character, char.MaxValue)) || face.Has(character) ? face : Fonts.Substitute(character) ?? face;
            if (at == start) runFace = fitting;
            else if (fitting != runFace) return at;
            at += character > char.MaxValue ? 2 : 1;
        }
        return end;
    }

    /// <param name="widths">One for all paragraphs, or one for each.</param>
    private void Break(in TextStyle style, params ReadOnlySpan<float> widths)
    {
        Glyphs.Clear();
        Lines.Clear();
        Size = Vector2.Zero;
        var (first, breakAfter, lineWidth, widthAtBreak) = (0, -1, 0f, 0f);
        var (width, paragraph) = (widths[0], 0);
        for (var i = 0; i < shaped.Count; i++)
        {
            var character = Plain[shaped[i].Character];
            if (character == '\n')
            {
                AddLine(style, first, i, lineWidth);
                (first, breakAfter, lineWidth) = (i + 1, -1, 0);
                width = widths[Math.Min(++paragraph, widths.Length - 1)];
                continue;
            }
            var advance = Advance(style, i);
            // A space may hang over the edge, and i > first keeps at least one glyph in a line,
            // however narrow.
            if (style.Wrap && lineWidth + advance > width && character != ' ' && i > first)
            {
                var end = breakAfter >= 0 ? breakAfter + 1 : i;
                AddLine(style, first, end, breakAfter >= 0 ? widthAtBreak : lineWidth);
                (first, breakAfter, lineWidth) = (end, -1, 0);
                // Glyphs after the break move to the new line. With advances of 3 and a width of
                // 14, "ab cde" overflows at d: the first line is 6 wide, c carries 3 over and d
                // makes it 6.
                for (var moved = end; moved < i; moved++) lineWidth += Advance(style, moved);
            }
            // A space at the break does not count in the line's width, a hyphen does.
            if (character is ' ' or '-') (breakAfter, widthAtBreak) = (i, character == ' ' ? lineWidth : lineWidth + advance);
            lineWidth += advance;
        }
        // Runs even without glyphs, so an empty text still has one line.
        AddLine(style, first, shaped.Count, lineWidth);
    }

    private float Advance(in TextStyle style, int glyph)
    {
        var size = spanOfGlyph[glyph].Size * Scale;
        // Fattening begins at size 40, where it adds 1.4 * 0.8 = 1.12 units; at half that size it
        // adds nothing. Widths must therefore be summed anew for each Scale.
        return shaped[glyph].Advance * size + (style.Loud ? TextStyle.Fattening(size) * 0.8f : 0);
    }

    private void AddLine(in TextStyle style, int first, int end, float width)
    {
        // An empty line takes its height from the style; in others the largest span size decides.
        var size = style.Size * Scale;
        if (end > first)
        {
            size = 0;
            for (var i = first; i < end; i++) size = MathF.Max(size, spanOfGlyph[i].Size * Scale);
        }
        var (top, height) = (Size.Y, size * style.LineHeight);
        var (x, baseline) = (0f, top + height / 2 + size * BaselineBelowMiddle);
        var firstPlaced = Glyphs.Count;
        for (var i = first; i < end; i++)
        {
            var (glyph, span) = (shaped[i], spanOfGlyph[i]);
            var glyphSize = span.Size * Scale;
            Glyphs.Add(new PlacedGlyph(glyph.Face, glyph.Id, glyph.Character, x + glyph.X * glyphSize, baseline - glyph.Y * glyphSize, glyphSize, span.Color));
            x += Advance(style, i);
        }
        // Line breaks are never placed, so positions in Glyphs fall behind those in shaped: hence
        // firstPlaced, not first.
        Lines.Add(new TextLine(firstPlaced, Glyphs.Count, first < shaped.Count ? shaped[first].Character : Plain.Length, width, top, height));
        Size = new Vector2(MathF.Max(Size.X, width), top + height);
    }
}
