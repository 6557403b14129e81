namespace Engine;

public enum TextAlign { Left, Center, Right }

public enum VerticalAlign { Top, Middle, Bottom }

/// <summary>How a text looks. Loud text is fattened and has an ink outline with a drop below: for titles, buttons and numbers over pictures.</summary>
public readonly record struct TextStyle(float Size = 34, int Weight = 700, bool Loud = false, TextAlign Align = TextAlign.Center, VerticalAlign VerticalAlign = VerticalAlign.Middle)
{
    /// <summary>The colour of loud text's outline.</summary>
    public static readonly Color Ink = Color.FromBytes(0x2B, 0x11, 0x38);

    /// <summary>Breaks lines at the box's width.</summary>
    public bool Wrap { get; init; }

    /// <summary>Reads tags: &lt;color=#RRGGBB&gt;, &lt;b&gt;, &lt;size=…&gt;.</summary>
    public bool Rich { get; init; }

    /// <summary>Shrinks the text until it fits into its box, down to this size; 0 for texts that keep their size.</summary>
    public float SmallestSize { get; init; }

    /// <summary>From line to line, as a part of the size.</summary>
    public float LineHeight { get; init; } = 1.3f;

    /// <summary>Ink around the letters, all sides together, at a letter size.</summary>
    internal static float Outline(float size) => Math.Clamp(size * 0.17f, 5, 24) + Fattening(size);

    /// <summary>Inter has nothing heavier than bold: big words get a stroke of their own colour.</summary>
    internal static float Fattening(float size) => size >= 40 ? size * 0.035f : 0;

    internal static float Drop(float size) => Math.Clamp(size * 0.07f, 2, 12);
}
