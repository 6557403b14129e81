using System.Collections;
using System.Text;
using Rules;

namespace Foundation.Analytics;

/// <summary>
/// One event of the analytics service. It checks what it is given, completes what the device knows, and hands itself over as one compact
/// JSON object. Nothing is ever held back: a missing field is only missed.
/// </summary>
public abstract class OberranEvent(string eventType, EventField[] fields)
{
    private readonly object?[] values = new object?[fields.Length];
    private ulong wasSet;

    private static IOberran Client => Oberran.Instance;

    public void Queue() => Fill(() => Client.Queue(eventType, "{" + Serialize() + "}"));

    public void TransmitWithResponse(TransmitResponseCallback callback) =>
        Fill(() => Client.TransmitWithResponse(eventType, "{" + Serialize() + "}", callback));

    /// <summary>Completes and examines the fields, then goes on, possibly in a later frame.</summary>
    protected virtual void Fill(Action continuation)
    {
        for (var i = 0; i < fields.Length; i++)
        {
            var field = fields[i];
            if (field.Kind == FieldKind.Required && !IsSet(i)) Client.Logger.Warning($"Field '{field.Property}' is required but wasn't set");
            if (field.Limit > 0 && values[i] is string text && text.Length > field.Limit)
                Client.Logger.Warning($"Field '{field.Property}' is too big, maximum size is {field.Limit}");
        }
        continuation();
    }

    protected bool IsSet(int field) => (wasSet & (1UL << field)) != 0;

    protected string Text(int field) => values[field] as string ?? "";

    protected IReadOnlyList<object?> List(int field) => values[field] as IReadOnlyList<object?> ?? [];

    protected void Set(int field, object? value)
    {
        var (property, kind) = (fields[field].Property, fields[field].Kind);
        if (kind != FieldKind.Value && IsEmpty(value, out var what))
        {
            if (kind == FieldKind.Required)
                Client.Logger.Error($"Field '{property}' is required, it cannot be set as {what.Single}. {what.Plural} values are omitted from transmission");
            return;
        }
        if (IsSet(field)) Client.Logger.Warning($"Field '{property}' was already set, overwriting");
        values[field] = value;
        wasSet |= 1UL << field;
    }

    /// <summary>The members of the fields that were set, ordered by their keys, without braces.</summary>
    protected internal string Serialize()
    {
        var json = new StringBuilder();
        foreach (var i in Enumerable.Range(0, fields.Length).Where(IsSet).OrderBy(i => fields[i].Key, StringComparer.Ordinal))
        {
            if (json.Length > 0) json.Append(',');
            json.Append('"').Append(fields[i].Key).Append("\":").Append(values[i] is IList list ? OberranJson.Serialize(list) : Json.Serialize(values[i]));
        }
        return json.ToString();
    }

    private static bool IsEmpty(object? value, out (string Single, string Plural) what)
    {
        what = value switch
        {
            null => ("null", "'null'"),
            string => ("empty string", "Empty string"),
            _ => ("empty List", "Empty list"),
        };
        return value is null or "" or ICollection { Count: 0 } or IReadOnlyList<object?> { Count: 0 };
    }
}
