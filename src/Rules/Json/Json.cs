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

    /// <summary>A file whose mistakes somebody has to mend before the program can run.</summary>
    /// <exception cref="InvalidDataException">It is malformed: the message names it, and the line.</exception>
    public static T Read<T>(string file, Func<string, T?> parse) where T : class
    {
        try
        {
            return parse(File.ReadAllText(file)) ?? throw new JsonException("It holds nothing.");
        }
        catch (JsonException e)
        {
            throw new InvalidDataException($"{file}: {e.Message}", e);
        }
    }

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
