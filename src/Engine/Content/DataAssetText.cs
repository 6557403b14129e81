using System.Collections;
using System.Text;
using System.Text.Json.Nodes;

namespace Engine;

/// <summary>Data assets as text, in the form of their content files: for those that the game fills and keeps itself.</summary>
public static class DataAssetText
{
    /// <exception cref="NotSupportedException">A member holds an object of the scene or another asset.</exception>
    public static string Write(DataAsset asset) => WriteMembers(asset).ToJsonString();

    /// <summary>A new asset with what the text says.</summary>
    public static DataAsset Read(string text, Type type)
    {
        var asset = (DataAsset)Activator.CreateInstance(type)!;
        asset.Name = type.Name;
        new ContentReader(new ContentProblems($"stored {type.Name}")).Fill(asset, ContentNode.FromJson(Encoding.UTF8.GetBytes(text)).Children);
        asset.OnCreated();
        return asset;
    }

    private static JsonObject WriteMembers(object owner)
    {
        (owner as ISerializationHooks)?.OnBeforeSerialize();
        var members = new JsonObject();
        foreach (var member in SerializedMembers.Of(owner.GetType()))
            // An absent member reads back as the class makes it.
            if (member.Get(owner) is { } value) members[member.Name] = WriteMember(value, member.Type);
        return members;
    }

    /// <summary>A record names its class where the member leaves it open.</summary>
    private static JsonNode? WriteMember(object value, Type declared)
    {
        var written = WriteValue(value);
        if (written is JsonObject record && value.GetType() != declared && SerializedMembers.IsRecord(value.GetType())) record[ContentReader.TypeName] = value.GetType().Name;
        return written;
    }

    private static JsonNode? WriteValue(object? value) => value switch
    {
        null => null,
        string text => text,
        bool flag => flag,
        int number => number,
        long number => number,
        float number => number,
        double number => number,
        Enum or Guid => value.ToString(),
        _ when SerializedMembers.IsRecord(value.GetType()) => WriteMembers(value),
        ValueType when ContentValues.CanParse(value.GetType()) => value.ToString(),
        IDictionary map => new JsonObject(map.Keys.Cast<object>().Select(key => KeyValuePair.Create(WriteValue(key)!.ToString(), WriteValue(map[key])))),
        IList list => new JsonArray([.. list.Cast<object?>().Select(WriteValue)]),
        _ => throw new NotSupportedException($"A {value.GetType().Name} cannot be written as text."),
    };
}
