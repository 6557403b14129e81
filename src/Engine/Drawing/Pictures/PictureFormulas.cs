/*
 * Replaces each pair of braces in a picture's text with an attribute's text or a calculated
 * number. The constructor fills numbers with w, h and the results of "let"; Fill then hands what
 * the braces hold to Evaluate, which descends through Sum, Product and Factor, and through Call
 * for functions. They share one span, rest, from which each cuts what it has read. An instance
 * holds for one size only.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// Fills the places in braces of a picture that is drawn anew for each size: "{w - 2*r}", "{face}". Known are w and h, the attributes of the
/// root element, and what its attribute "let" defines: "r = min(36, h*0.3); lip = round(h*0.1)".
/// </summary>
internal sealed partial class PictureFormulas
{
    private readonly Dictionary<string, string> texts;
    private readonly Dictionary<string, float> numbers = [];

    public PictureFormulas(Dictionary<string, string> attributes, float width, float height)
    {
        texts = attributes;
        (numbers["w"], numbers["h"]) = (width, height);
        // Evaluated from left to right, so a definition may use earlier ones but not later ones.
        // With w = 200 and h = 100, "r = min(36, h*0.3)" stores 30, and "{w - 2*r}" becomes 140.
        foreach (var definition in attributes.GetValueOrDefault("let", "").Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            if (definition.Split('=', 2) is not [var name, var formula]) throw new FormatException($"\"{definition}\" in let: write name = formula.");
            numbers[name.Trim()] = Evaluate(formula);
        }
    }

    /// <summary>
    /// An attribute wins here over a number of the same name, while Factor asks numbers first. At
    /// most three decimals are written; PictureFile compares two filled texts to learn whether a
    /// drawing follows its size, so a change lost in this rounding counts as none.
    /// </summary>
    public string Fill(string text) => Braces().Replace(text, match =>
    {
        var inner = match.Groups[1].Value;
        return texts.TryGetValue(inner, out var value) ? value : Evaluate(inner).ToString("0.###", CultureInfo.InvariantCulture);
    });

    public float Evaluate(string formula)
    {
        var rest = formula.AsSpan().Trim();
        var value = Sum(ref rest, formula);
        return rest.IsEmpty ? value : throw new FormatException($"\"{formula}\": cannot read \"{rest}\".");
    }

    [GeneratedRegex(@"\{([^{}]*)\}")]
    private static partial Regex Braces();

    /// <summary>
    /// Product reads each operand, so * and / bind tighter; equal signs work from the left: 10 - 2
    /// - 3 gives 5.
    /// </summary>
    private float Sum(ref ReadOnlySpan<char> rest, string all)
    {
        var value = Product(ref rest, all);
        while (true)
        {
            if (Take(ref rest, '+')) value += Product(ref rest, all);
            else if (Take(ref rest, '-')) value -= Product(ref rest, all);
            else return value;
        }
    }

    private float Product(ref ReadOnlySpan<char> rest, string all)
    {
        var value = Factor(ref rest, all);
        while (true)
        {
            if (Take(ref rest, '*')) value *= Factor(ref rest, all);
            else if (Take(ref rest, '/')) value /= Factor(ref rest, all);
            else return value;
        }
    }

    private float Factor(ref ReadOnlySpan<char> rest, string all)
    {
        // Calls itself, so a minus may also follow another sign: "2*-3" gives -6.
        if (Take(ref rest, '-')) return -Factor(ref rest, all);
        if (Take(ref rest, '('))
        {
            var inner = Sum(ref rest, all);
            return Take(ref rest, ')') ? inner : throw new FormatException($"\"{all}\" lacks a closing bracket.");
        }
        var length = 0;
        while (length < rest.Length && (char.IsLetterOrDigit(rest[length]) || rest[length] == '.')) length++;
        var word = rest[..length].ToString();
        rest = rest[length..].TrimStart();
        if (float.TryParse(word, CultureInfo.InvariantCulture, out var number)) return number;
        if (Take(ref rest, '(')) return Call(word, ref rest, all);
        if (numbers.TryGetValue(word, out number)) return number;
        return texts.TryGetValue(word, out var text) && float.TryParse(text, CultureInfo.InvariantCulture, out number)
            ? number : throw new FormatException($"\"{all}\": \"{word}\" is no number that is known here.");
    }

    private float Call(string name, ref ReadOnlySpan<char> rest, string all)
    {
        var arguments = new List<float> { Sum(ref rest, all) };
        while (Take(ref rest, ',')) arguments.Add(Sum(ref rest, all));
        if (!Take(ref rest, ')')) throw new FormatException($"\"{all}\" lacks a closing bracket.");
        // In clamp, low wins if it exceeds high: clamp(5, 10, 8) gives 10. Halves round to the
        // even number: 2.5 gives 2.
        return (name, arguments.Count) switch
        {
            ("min", > 0) => arguments.Min(),
            ("max", > 0) => arguments.Max(),
            ("clamp", 3) => Math.Max(arguments[1], Math.Min(arguments[2], arguments[0])),
            ("round", 1) => MathF.Round(arguments[0]),
            _ => throw new FormatException($"\"{all}\": there is min, max, clamp(value, low, high) and round, not {name} with {arguments.Count} values."),
        };
    }

    /// <summary>
    /// Relies on rest never beginning with white space, which is why it is trimmed at the start and
    /// after each sign and word.
    /// </summary>
    private static bool Take(ref ReadOnlySpan<char> rest, char sign)
    {
        if (rest.IsEmpty || rest[0] != sign) return false;
        rest = rest[1..].TrimStart();
        return true;
    }
}
