using Engine;

namespace Foundation.Promotions;

/// <summary>What a button of an offer does. It is stored while its result is awaited.</summary>
[Serialized]
public sealed class ActionConfig
{
    /// <summary>Successes that are allowed until the offer is reset; 0 for any number.</summary>
    public int ActionLimit;

    /// <summary>A success closes the display that the button is in.</summary>
    public bool ActionDismissesVisual;

    public bool LimitDismissesVisual;

    /// <summary>Until it wakes up again.</summary>
    public bool LimitDeactivatesOffer;

    public bool LimitKillsOffer;

    public string ActionId = "";

    /// <summary>The host's action: "Purchase", "RedirectToTarget", "OpenURL", "Dismiss" or one of the game's.</summary>
    public string MethodName = "";

    /// <summary>A transaction, a target, a link.</summary>
    public string Parameter = "";

    public string OfferName = "";
}

/// <summary>How often an action of an offer has succeeded.</summary>
[Serialized]
public sealed class ActionInfo
{
    public int Count;
    public string ActionId = "";
}
