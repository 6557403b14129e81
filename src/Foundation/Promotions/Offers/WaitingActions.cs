using Engine;

namespace Foundation.Promotions;

/// <summary>An action whose result comes later, perhaps after the next start.</summary>
[Serialized]
public sealed class WaitingAction
{
    [Serialized] public ActionConfig ActionConfig { get; set; } = new();

    /// <summary>Of the place where it began.</summary>
    [Serialized] public DisplayType DisplayType { get; set; }
}

/// <summary>All of them, by the method and the parameter that they wait for.</summary>
public sealed class WaitingActions : DataAsset
{
    [Serialized] public Dictionary<string, WaitingAction> ByKey { get; private set; } = [];
}
