using Engine;

namespace Foundation.Promotions;

/// <summary>What the store sells in another's place while an offer is active.</summary>
[Serialized]
public sealed record StoreChanges
{
    [Serialized] public string ProductToActivate { get; private set; } = "";
    [Serialized] public string ProductToDeactivate { get; private set; } = "";
}
