using Engine;

namespace Foundation.Core;

public interface IInspectorDictionaryEntry<out TKey>
{
    TKey? Key { get; }
}

public abstract class InspectorDictionaryBase : DataAsset;

/// <summary>Entries out of the content that are found by the keys they name themselves.</summary>
public abstract class InspectorDictionary<TKey, TEntry> : InspectorDictionaryBase
    where TKey : notnull where TEntry : class, IInspectorDictionaryEntry<TKey>
{
    [Serialized] private List<TEntry?> entries = [];

    private Dictionary<TKey, TEntry>? entryByKey;

    public IReadOnlyList<TEntry?> Entries => entries;

    /// <summary>Null, and a line in the log, when there is no such entry.</summary>
    public TEntry? this[TKey key]
    {
        get
        {
            if (entryByKey?.TryGetValue(key, out var entry) == true) return entry;
            Log.Error($"{Name} does not contain an entry for {key}");
            return null;
        }
    }

    public bool ContainsKey(TKey key) => entryByKey?.ContainsKey(key) == true;

    public TKey? GetKey(TEntry entry) => entries.Find(e => Equals(e, entry)) is { } found ? found.Key : default;

    public void Initialize()
    {
        if (entryByKey is not null) return;
        entryByKey = [];
        foreach (var entry in entries)
        {
            if (entry is null) Log.Error("Entry is null, ignoring it");
            else if (entry.Key is null) Log.Error($"Entry {entry} has null Key, ignoring it");
            else entryByKey[entry.Key] = entry;
        }
    }

    /// <summary>For dictionaries that code fills.</summary>
    protected void SetEntries(IEnumerable<TEntry?> values)
    {
        entries = [.. values];
        entryByKey = null;
        Initialize();
    }

    protected override void OnCreated() => Initialize();
}

/// <summary>A map that content files hold as two lists side by side.</summary>
[Serialized]
public class SerializableDictionary<TKey, TValue> : Dictionary<TKey, TValue>, ISerializationHooks where TKey : notnull
{
    public List<TKey> keys = [];
    public List<TValue> values = [];

    public void OnBeforeSerialize()
    {
        keys = [.. Keys];
        values = [.. Values];
    }

    public void OnAfterDeserialize()
    {
        Clear();
        if (keys is null or { Count: 0 } || values is null or { Count: 0 }) return;
        for (var i = 0; i < keys.Count; i++) Add(keys[i], values[i]);
    }
}
