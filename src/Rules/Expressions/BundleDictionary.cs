namespace Rules.Expressions;

/// <summary>Values by product and property, in the order in which they were added.</summary>
public sealed class BundleDictionary : Dictionary<string, Dictionary<string, long>>
{
    /// <summary>False, and no change, when the pair is there already.</summary>
    public bool TryAdd(string product, string property, long value)
    {
        if (!TryGetValue(product, out var properties)) this[product] = properties = [];
        return properties.TryAdd(property, value);
    }
}

public readonly record struct BundleDictionaryKey(string ProductId, string PropertyId)
{
    public override string ToString() => $"(Product Id: {ProductId} Property Id: {PropertyId})";
}

public readonly record struct BundleDictionaryEntry(BundleDictionaryKey Key, long Value);
