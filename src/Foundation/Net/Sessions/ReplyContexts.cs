namespace Foundation.Net;

/// <summary>Remembers what callers attached to their requests, until the answers come. Equal answers share the id of the latest.</summary>
internal sealed class ReplyContexts
{
    /// <summary>The oldest entries go when there are more.</summary>
    private const int Capacity = 4096;

    private readonly Lock gate = new();
    private readonly BoundedMap<ulong, object?> contexts = new();
    private readonly BoundedMap<object, ulong> receivedIds = new();

    public void Add(ulong id, object? context)
    {
        // Without an id no answer can ever be matched.
        if (id == 0)
            return;
        lock (gate)
            contexts.Add(id, context);
    }

    public void Received(object message, ulong id)
    {
        lock (gate)
            receivedIds.Set(message, id);
    }

    public object? Find(object message)
    {
        lock (gate)
            return receivedIds.TryGetValue(message, out var id) && contexts.TryGetValue(id, out var context) ? context : null;
    }

    private sealed class BoundedMap<TKey, TValue> where TKey : notnull
    {
        private readonly Dictionary<TKey, TValue> entries = [];
        private readonly Queue<TKey> order = new();

        public bool TryGetValue(TKey key, out TValue? value) => entries.TryGetValue(key, out value);

        public void Add(TKey key, TValue value)
        {
            entries.Add(key, value);
            order.Enqueue(key);
            if (order.Count > Capacity)
                entries.Remove(order.Dequeue());
        }

        public void Set(TKey key, TValue value)
        {
            if (entries.ContainsKey(key))
                entries[key] = value;
            else
                Add(key, value);
        }
    }
}
