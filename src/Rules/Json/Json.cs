using System.Text.Json;

namespace Rules;

/// <summary>
/// Reads JSON into plain values (<c>Dictionary&lt;string, object?&gt;</c>, <c>List&lt;object?&gt;</c>, string, int, long, double, bool, null)
/// and writes such values as compact ASCII. Reading forgives: what is malformed becomes null.
/// </summary>
public static partial class Json
{
    /// <summary>The first value of the text; null when there is none. Only a broken <c>\u</c> escape throws.</summary>
    public static object? Deserialize(string? text) => string.IsNullOrEmpty(text) ? null : new Parser(text).ParseValue();

    /// <summary>Tells whoever has to mend a text where it is malformed; empty when it is not.</summary>
    public static string FindMistake(string text)
    {
        try
        {
            using var document = JsonDocument.Parse(text);
            return "";
        }
        catch (JsonException e)
        {
            return $" (line {e.LineNumber + 1}: {e.Message})";
        }
    }

    public static string Serialize(object? value)
    {
        var serializer = new Serializer();
        serializer.SerializeValue(value);
        return serializer.ToString();
    }
}
