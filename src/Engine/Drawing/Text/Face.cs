using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Engine;

/// <summary>A typeface that turns characters into placed glyphs. Main thread only.</summary>
internal sealed class Face
{
    /// <summary>Glyph places are counted in this many parts of the letter size.</summary>
    private const int Em = 4096;

    private static readonly HarfBuzzSharp.Buffer Buffer = new();

    private readonly Font font;
    private readonly SKFont metrics;

    public Face(SKTypeface typeface)
    {
        Typeface = typeface;
        metrics = new SKFont(typeface);
        using var data = typeface.OpenStream(out var index).ToHarfBuzzBlob();
        using var face = new HarfBuzzSharp.Face(data, index);
        font = new Font(face);
        font.SetScale(Em, Em);
        font.SetFunctionsOpenType();
    }

    public SKTypeface Typeface { get; }

    public bool Has(int character) => metrics.GetGlyph(character) != 0;

    /// <summary>Adds the glyphs of the text, sizes as parts of the letter size.</summary>
    public void Shape(ReadOnlySpan<char> text, int firstCharacter, List<ShapedGlyph> glyphs)
    {
        Buffer.ClearContents();
        Buffer.AddUtf16(text);
        Buffer.GuessSegmentProperties();
        font.Shape(Buffer);
        var infos = Buffer.GetGlyphInfoSpan();
        var places = Buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
        {
            glyphs.Add(new ShapedGlyph(
                this, (ushort)infos[i].Codepoint, firstCharacter + (int)infos[i].Cluster,
                (float)places[i].XAdvance / Em, (float)places[i].XOffset / Em, (float)places[i].YOffset / Em));
        }
    }
}

/// <param name="Character">Index of the character in the text that the glyph begins with.</param>
internal readonly record struct ShapedGlyph(Face Face, ushort Id, int Character, float Advance, float X, float Y);
