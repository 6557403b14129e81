namespace Foundation.Analytics;

public enum FieldKind
{
    /// <summary>Refuses nothing and empty; its absence is worth a warning.</summary>
    Required,

    /// <summary>Ignores nothing and empty.</summary>
    Optional,

    /// <summary>Takes everything.</summary>
    Value,
}

/// <summary>One field of an analytics event: its property, its name in the JSON, and how long its text may be (0: any length).</summary>
public sealed record EventField(string Property, string Key, FieldKind Kind, int Limit = 0);
