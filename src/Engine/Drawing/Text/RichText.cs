/*
 * Splits a marked-up string into plain text and styled spans, whose starts and lengths count
 * characters of the plain text. Parse walks the input and hands each bracketed piece to Apply,
 * which gets the new style from Changed and has Close record the stretch that ends there. A stack
 * keeps the styles to return to, so tags must close in reverse order of opening.
 */
using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>A stretch of text in one style.</summary>
internal readonly record struct TextSpan(int Start, int Length, bool Bold, Color? Color, float Size)
{
    public int End => Start + Length;
}

/// <summary>Takes tags out of a text: &lt;color=#RRGGBB&gt;, &lt;b&gt;, &lt;size=40&gt; or &lt;size=80%&gt;. Anything else in angle brackets stays as it is.</summary>
internal static class RichText
{
    /// <summary>Texts may come from other players: nobody makes letters that fill all memory.</summary>
    private const float LargestSize = 400;

    public static string Parse(string text, float baseSize, List<TextSpan> spans)
    {
        spans.Clear();
        var plain = new StringBuilder(text.Length);
        var open = new Stack<(string Tag, TextSpan Before)>();
        var style = new TextSpan(0, 0, false, null, baseSize);
        for (var i = 0; i < text.Length;)
        {
            var end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            if (end < 0 || !Apply(text.AsSpan(i + 1, end - i - 1), open, ref style, baseSize, plain.Length, spans))
            {
                // Keeps one character, not the whole bracketed piece, so a real tag that starts
                // after a stray bracket is still found.
                plain.Append(text[i++]);
                continue;
            }
            i = end + 1;
        }
        Close(style, plain.Length, spans);
        return plain.ToString();
    }

    /// <summary>
    /// False comes before any change to stack, style or spans, because Parse then keeps the bracket
    /// as text.
    /// </summary>
    private static bool Apply(ReadOnlySpan<char> tag, Stack<(string, TextSpan)> open, ref TextSpan style, float baseSize, int at, List<TextSpan> spans)
    {
        if (tag.StartsWith("/"))
        {
            if (!open.TryPeek(out var last) || !tag[1..].SequenceEqual(last.Item1)) return false;
            open.Pop();
            Close(style, at, spans);
            style = last.Item2 with { Start = at };
            return true;
        }
        var split = tag.IndexOf('=');
        var name = split < 0 ? tag : tag[..split];
        var value = split < 0 ? default : tag[(split + 1)..];
        if (Changed(name, value, style, baseSize) is not { } changed) return false;
        open.Push((name.ToString(), style));
        // Must run before the style is replaced, as it needs the old start: "a" and then a bold
        // "bc" give spans (0, 1) and (1, 2).
        Close(style, at, spans);
        style = changed with { Start = at };
        return true;
    }

    private static TextSpan? Changed(ReadOnlySpan<char> name, ReadOnlySpan<char> value, TextSpan style, float baseSize)
    {
        if (name is "b" && value.IsEmpty) return style with { Bold = true };
        if (name is "color" && Color.TryParse(value, out var color)) return style with { Color = color };
        if (name is not "size") return null;
        var percent = value.EndsWith("%");
        if (!float.TryParse(percent ? value[..^1] : value, CultureInfo.InvariantCulture, out var size) || size is not (> 0 and <= LargestSize)) return null;
        // Percentages count from the base size, not the enclosing one: with base 50, 80% is 40 at
        // any depth.
        return style with { Size = percent ? baseSize * size / 100 : size };
    }

    private static void Close(TextSpan style, int at, List<TextSpan> spans)
    {
        // Tags with no text between them, or an empty text, add no span.
        if (at > style.Start) spans.Add(style with { Length = at - style.Start });
    }
}
