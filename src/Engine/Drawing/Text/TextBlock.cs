using System.Numerics;

namespace Engine;

/// <summary>A text with its style, laid out once and again only when text, style or box change. Works without a window.</summary>
public sealed class TextBlock
{
    private readonly TextLayout layout = new();
    private readonly TextPainter painter = new();
    private string text = "";
    private TextStyle style = new();
    private Vector2 box;
    private bool shaped, placed;

    public string Text
    {
        get => text;
        set
        {
            if (text == value) return;
            text = value ?? "";
            shaped = placed = false;
        }
    }

    public TextStyle Style
    {
        get => style;
        set
        {
            if (style == value) return;
            style = value;
            shaped = placed = false;
        }
    }

    /// <summary>Width and height that the text is aligned in, wrapped to, and shrunk to.</summary>
    public Vector2 Box
    {
        get => box;
        set
        {
            if (Vector2.DistanceSquared(box, value) < 0.0001f) return;
            box = value;
            placed = false;
        }
    }

    /// <summary>Only so many characters show (tags do not count); their places stay as in the whole text.</summary>
    public int VisibleCharacters { get; set; } = int.MaxValue;

    /// <summary>The text without its tags.</summary>
    public string PlainText => Shaped().Plain;

    public int LineCount => Placed().Lines.Count;

    /// <summary>The size that the letters have got after shrinking.</summary>
    public float ActualSize => style.Size * Placed().Scale;

    /// <summary>What the laid out text covers.</summary>
    public Vector2 TextSize => Placed().Size;

    /// <summary>The size that the text would like to have; with a width, wrapped to it. Does not change the box.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        Shaped().Place(style with { SmallestSize = 0 }, width, 0);
        placed = false;
        return layout.Size;
    }

    /// <summary>The width that the text would have on one line in letters of another size.</summary>
    public float MeasureWidth(float size)
    {
        placed = false;
        return Shaped().MeasureWidth(style, size);
    }

    /// <summary>The text's size in a style: for a single line without tags.</summary>
    public static Vector2 Measure(string text, in TextStyle style)
    {
        var block = new TextBlock { Text = text, Style = style };
        return block.Measure();
    }

    /// <summary>Where the caret stands before a character: its x from the box's left edge, and its line.</summary>
    public (float X, int Line) CaretAt(int character)
    {
        Placed();
        var line = 0;
        while (line + 1 < layout.Lines.Count && layout.Lines[line + 1].FirstCharacter <= character) line++;
        var at = layout.Lines[line];
        for (var i = at.FirstGlyph; i < at.EndGlyph; i++)
            if (layout.Glyphs[i].Character >= character) return (LineStart(at) + layout.Glyphs[i].X, line);
        return (LineStart(at) + at.Width, line);
    }

    /// <summary>The caret's place nearest to a point of the box (from its upper left corner, y down).</summary>
    public int CharacterAt(Vector2 point)
    {
        Placed();
        var line = layout.Lines.FindLastIndex(l => l.Top + TopOfText <= point.Y);
        line = Math.Max(0, line);
        var at = layout.Lines[line];
        for (var i = at.FirstGlyph; i < at.EndGlyph; i++)
        {
            var (left, right) = (layout.Glyphs[i].X, i + 1 < at.EndGlyph ? layout.Glyphs[i + 1].X : at.Width);
            if (point.X - LineStart(at) < (left + right) / 2) return layout.Glyphs[i].Character;
        }
        // Before the break or the blank that ended the line.
        return line + 1 < layout.Lines.Count ? layout.Lines[line + 1].FirstCharacter - 1 : layout.Plain.Length;
    }

    /// <summary>Draws the text into its box, whose lower left corner is given.</summary>
    public void Draw(Batcher batcher, Vector2 corner, in Matrix4x4 world, Color color)
    {
        if (color.A <= 0 || text.Length == 0) return;
        Placed();
        painter.Draw(batcher, this, layout, corner, world, color);
    }

    internal float TopOfText => style.VerticalAlign switch
    {
        VerticalAlign.Top => 0,
        VerticalAlign.Middle => (box.Y - layout.Size.Y) / 2,
        _ => box.Y - layout.Size.Y,
    };

    internal float LineStart(in TextLine line) => style.Align switch
    {
        TextAlign.Left => 0,
        TextAlign.Center => (box.X - line.Width) / 2,
        _ => box.X - line.Width,
    };

    private TextLayout Shaped()
    {
        if (!shaped) layout.Shape(text, style);
        shaped = true;
        return layout;
    }

    private TextLayout Placed()
    {
        if (placed) return layout;
        painter.Forget();
        Shaped().Place(style, style.Wrap || style.SmallestSize > 0 ? box.X : float.PositiveInfinity, box.Y);
        placed = true;
        return layout;
    }
}
