using Engine;

namespace Foundation.Promotions;

/// <summary>Asks the host one question and branches on the answer; without branches it is a result.</summary>
[Serialized]
public sealed class DataNode : ISerializationHooks
{
    /// <summary>The branches, tried in their order. Null: a leaf.</summary>
    public List<DataNode>? Entries;

    /// <summary>Taken when no branch fits.</summary>
    public DataNode? Default;

    public object? Value;

    /// <summary>When this branch is taken by its parent.</summary>
    public UserPropertyInfo? UserPropertyInfo;

    /// <summary>The question, by its number at the host.</summary>
    public int MethodId;

    public List<object> Parameters = [];

    /// <summary>The answer is remembered under this name, until one of the events below is published.</summary>
    public string? PersistenceKey;

    public List<string> PersistenceResetEvents = [];

    private object?[] arguments = [];

    public object? Resolve()
    {
        if (Entries is not null && (PersistenceKey is null ? Ask() : GetPersistenceKeyValue()) is { } answer)
            foreach (var entry in Entries)
                if (entry.UserPropertyInfo?.Check(answer) == true) return entry.Resolve();
        return Default is null ? Value : Default.Resolve();
    }

    public object? GetPersistenceKeyValue()
    {
        var remembered = PromoSystem.Instance.DataAccessPersistenceManager;
        if (remembered.TryToGetPersistenceInfo(PersistenceKey!, out var info)) return info.value;
        var answer = Ask();
        remembered.StoreDataAccessPersistenceInfo(PersistenceKey!, PersistenceResetEvents, answer);
        return answer;
    }

    void ISerializationHooks.OnAfterDeserialize() => arguments = [.. Parameters.Select(RuleValues.Read)];

    void ISerializationHooks.OnBeforeSerialize() { }

    private object? Ask() => PromoManager.DataAccessDelegate.Execute(MethodId, arguments);
}
