using System.Numerics;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>A text in its object's rectangle. Laid out only when text, style or size have changed.</summary>
public partial class Label : Graphic, IMeasured
{
    private readonly TextBlock block = new();
    private TextStyle style;
    private string text = "";
    private bool partsThousands;

    public Label()
    {
        TakesPointer = false;
        Style = new TextStyle(Size: 34);
    }

    [Serialized]
    public string Text
    {
        get => text;
        set
        {
            if (text == value) return;
            text = value ?? "";
            WriteBlock();
        }
    }

    /// <summary>Amounts are easier to read with a gap: 12 450.</summary>
    [Serialized]
    public bool PartsThousands
    {
        get => partsThousands;
        set
        {
            partsThousands = value;
            WriteBlock();
        }
    }

    [Serialized] public float FontSize { get => style.Size; set => Style = style with { Size = value }; }

    /// <summary>500 for sentences, 700 for headings.</summary>
    [Serialized] public int Weight { get => style.Weight; set => Style = style with { Weight = value }; }

    /// <summary>Fattened, with an ink outline: for titles, buttons, and numbers over pictures.</summary>
    [Serialized] public bool Loud { get => style.Loud; set => Style = style with { Loud = value }; }

    [Serialized] public TextAlign Align { get => style.Align; set => Style = style with { Align = value }; }

    [Serialized] public VerticalAlign VerticalAlign { get => style.VerticalAlign; set => Style = style with { VerticalAlign = value }; }

    [Serialized] public bool Wrap { get => style.Wrap; set => Style = style with { Wrap = value }; }

    /// <summary>The text shrinks to its rectangle, down to this size; 0 for one that keeps its size.</summary>
    [Serialized] public float SmallestSize { get => style.SmallestSize; set => Style = style with { SmallestSize = value }; }

    /// <summary>From line to line, as a part of the size.</summary>
    [Serialized] public float LineHeight { get => style.LineHeight; set => Style = style with { LineHeight = value }; }

    public TextStyle Style
    {
        get => style;
        set
        {
            if (style == value) return;
            style = value;
            block.Style = value;
            if (Owner is not null) LayoutGroup.MarkAbove(this);
        }
    }

    /// <summary>Only so many characters show; the others keep their room.</summary>
    [Serialized] public int VisibleCharacters { get => block.VisibleCharacters; set => block.VisibleCharacters = value; }

    /// <summary>The text without its tags.</summary>
    public string PlainText => block.PlainText;

    public int LineCount => Block.LineCount;

    /// <summary>The text as it lies in this label's rectangle.</summary>
    internal TextBlock Block
    {
        get
        {
            block.Box = RectTransform.Size;
            return block;
        }
    }

    public Vector2 Measure(float width) => block.Measure(style.Wrap ? width : float.PositiveInfinity);

    /// <summary>On one line in letters of another size.</summary>
    public float MeasureWidth(float size) => block.MeasureWidth(size);

    protected internal override void Draw(Batcher batcher, in Matrix4x4 place, Color color) => Block.Draw(batcher, RectTransform.Rect.Min, place, color);

    private void WriteBlock()
    {
        block.Text = partsThousands ? Thousands().Replace(text, " ") : text;
        if (Owner is not null) LayoutGroup.MarkAbove(this);
    }

    /// <summary>Places before three digits, or six, … but not behind a decimal point.</summary>
    [GeneratedRegex(@"(?<=\d)(?<![.,]\d+)(?=(\d{3})+(?!\d))")]
    private static partial Regex Thousands();
}

/// <summary>A label that reads tags: &lt;color=#RRGGBB&gt;, &lt;b&gt;, &lt;size=40&gt;.</summary>
public sealed class RichLabel : Label
{
    public RichLabel() => Style = Style with { Rich = true };
}
