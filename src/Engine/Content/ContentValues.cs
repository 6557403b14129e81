/*
 * Turns the text of content files into typed values, and answers bad text with a message that
 * names it. Parse unwraps a nullable type first, then tries a type's own parser, then enum names,
 * and last the table of parsers. CanParse accepts the same types and has to be asked first,
 * because Parse looks up the table without a check. Change the two together. Everything is read
 * with the invariant culture, so the machine's language does not matter.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Values as content writes them. Numbers have a decimal point; those of a vector stand side by side: "12 40".</summary>
public static class ContentValues
{
    /// <summary>
    /// Types listed here never use their own Parse method. A Quaternion is written as three numbers
    /// for Rotations.Euler, and Padding cuts fractions off: "1.9" becomes 1.
    /// </summary>
    private static readonly Dictionary<Type, Func<string, object>> Parsers = new()
    {
        [typeof(string)] = text => text,
        [typeof(bool)] = text => text switch { "true" => true, "false" => false, _ => throw new FormatException($"\"{text}\" is neither true nor false.") },
        [typeof(int)] = text => Whole<int>(text),
        [typeof(long)] = text => Whole<long>(text),
        [typeof(float)] = text => Numbers(text, 1)[0],
        [typeof(double)] = text => double.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"\"{text}\" is no number."),
        [typeof(Vector2)] = text => Numbers(text, 2) is var n ? new Vector2(n[0], n[1]) : default,
        [typeof(Vector3)] = text => Numbers(text, 3) is var n ? new Vector3(n[0], n[1], n[2]) : default,
        [typeof(Vector4)] = text => Numbers(text, 4) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default,
        [typeof(Quaternion)] = text => Numbers(text, 3) is var n ? Rotations.Euler(n[0], n[1], n[2]) : default,
        [typeof(Color)] = text => Color.Parse(text),
        [typeof(Rect)] = text => Numbers(text, 4) is var n ? new Rect(n[0], n[1], n[2], n[3]) : default,
        [typeof(Padding)] = text => Numbers(text, 4) is var n ? new Padding((int)n[0], (int)n[1], (int)n[2], (int)n[3]) : default,
        [typeof(Guid)] = text => Guid.TryParse(text, out var id) ? id : throw new FormatException($"\"{text}\" is no identifier."),
    };

    public static bool CanParse(Type type) => Nullable.GetUnderlyingType(type) is { } inner ? CanParse(inner) : type.IsEnum || Parsers.ContainsKey(type) || ParsesItself(type);

    /// <summary>Throws a <see cref="FormatException"/> that says what is wrong with the text.</summary>
    public static object? Parse(string text, Type type)
    {
        // Only empty text gives null; a single space goes on to the inner type's parser.
        if (Nullable.GetUnderlyingType(type) is { } inner) return text == "" ? null : Parse(text, inner);
        if (ParsesItself(type)) return type.GetMethod(nameof(int.Parse), [typeof(string), typeof(IFormatProvider)])!.Invoke(null, [text, CultureInfo.InvariantCulture]);
        // A string keeps its outer spaces, all other types in the table lose them.
        if (!type.IsEnum) return Parsers[type](text.Trim() is var trimmed && type != typeof(string) ? trimmed : text);
        // Flags are joined by commas; a number would pass for any name.
        if (text.Length > 0 && char.IsLetter(text[0]) && Enum.TryParse(type, text, out var value)) return value;
        // Empty text, "3", " Top" and names in the wrong case end here, since the match is
        // case-sensitive.
        throw new FormatException($"\"{text}\" is none of {string.Join(", ", Enum.GetNames(type))}.");
    }

    /// <summary>Small values of the game's own, such as a number with a type.</summary>
    private static bool ParsesItself(Type type) =>
        !Parsers.ContainsKey(type)
        && type.IsValueType
        && Array.Exists(type.GetInterfaces(), i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IParsable<>));

    internal static float[] Numbers(string text, int count)
    {
        // Commas separate just as spaces do, so "12, 40" gives two parts, and "1,5" is two numbers
        // rather than one and a half.
        var parts = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length != count) throw new FormatException(count == 1 ? $"\"{text}\" is no number." : $"\"{text}\" needs {count} numbers.");
        return [.. parts.Select(Number)];
    }

    /// <summary>
    /// Too large a number, such as "1e40", parses as infinity and is refused here, as is "NaN".
    /// </summary>
    private static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : throw new FormatException($"\"{text}\" is no number.");

    /// <summary>
    /// Only digits with a leading sign pass: "1.0", "1e3" and, for an int, "3000000000" throw.
    /// </summary>
    private static T Whole<T>(string text) where T : struct, IBinaryInteger<T> =>
        T.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"\"{text}\" is no whole number.");
}
