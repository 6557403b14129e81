using System.Collections;
using System.Text.Json;
using Engine;
using Rules;

namespace Foundation.Analytics;

/// <summary>The game's JSON for the lists of events, which may also hold objects of serialized classes: those show their public fields.</summary>
public static class OberranJson
{
    private static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    public static string Serialize(object? value) => Json.Serialize(ToPlain(value));

    private static object? ToPlain(object? value) => value switch
    {
        IDictionary map => ToPlain(map),
        IList list => list.Cast<object?>().Select(ToPlain).ToList(),
        not null when SerializedMembers.IsRecord(value.GetType()) => Json.Deserialize(JsonSerializer.Serialize(value, WithFields)),
        _ => value,
    };

    private static OrderedDictionary<string, object?> ToPlain(IDictionary map)
    {
        var members = new OrderedDictionary<string, object?>();
        foreach (DictionaryEntry member in map) members[$"{member.Key}"] = ToPlain(member.Value);
        return members;
    }
}
