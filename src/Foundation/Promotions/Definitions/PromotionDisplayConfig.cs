using Engine;

namespace Foundation.Promotions;

/// <summary>One place where an offer appears, and the layout that it has there.</summary>
[Serialized]
public sealed class PromotionDisplayConfig
{
    public DisplayType Type;
    public string AssetPath = "";
    public TernaryBoolean SendAnalyticsEvents;
    public TernaryBoolean KeepInFocusIfDeactivatedWhileOnFocus;

    /// <summary>What the layout shows, by the names of its parts.</summary>
    public Dictionary<string, object> setsData = [];
}
