/*
 * Ties an offer's id to the settings of the display it appears in, in a form that can be stored.
 * SetState copies the settings out of the config, so the config itself is not kept here.
 */
using Engine;

namespace Foundation.Promotions;

/// <summary>An offer in one place of the screen.</summary>
[Serialized]
public sealed class PromotionDisplay
{
    /// <summary>
    /// Leaves both names empty until SetState fills them.
    /// </summary>
    public PromotionDisplay() { }

    public PromotionDisplay(PromotionDisplayConfig config, string offerId) => SetState(config, offerId);

    /// <summary>The layout's name.</summary>
    [Serialized] public string DisplayName { get; private set; } = "";

    [Serialized] public string OfferId { get; private set; } = "";

    /// <summary>It has been on the screen.</summary>
    [Serialized] public bool Shown { get; set; }

    [Serialized] public DisplayType DisplayType { get; private set; }
    [Serialized] public TernaryBoolean SendAnalyticsEvents { get; private set; }
    [Serialized] public TernaryBoolean KeepInFocusIfDeactivatedWhileOnFocus { get; private set; }

    /// <summary>
    /// DisplayName comes from the config's AssetPath. Shown is left as it was, so a reused instance
    /// keeps its old value.
    /// </summary>
    public void SetState(PromotionDisplayConfig config, string offerId) =>
        (DisplayName, OfferId, DisplayType, SendAnalyticsEvents, KeepInFocusIfDeactivatedWhileOnFocus) =
        (config.AssetPath, offerId, config.Type, config.SendAnalyticsEvents, config.KeepInFocusIfDeactivatedWhileOnFocus);
}
