/*
 * Holds the fields and accessors shared by the clicks on offers, so that a concrete event adds
 * nothing but its type name. The asset side mirrors this: the generic asset creates and fills any
 * such event, and the closed classes at the end bind it to one event each. A new place for offers
 * needs one event class and one asset class.
 */
namespace Foundation.Analytics;

/// <summary>A press on an offer; where it stood is the event's type.</summary>
public abstract class PromoClick(string eventType) : OberranEvent(eventType, Fields)
{
    /// <summary>
    /// The table is static and thus shared by the four event types; the setters address it by row.
    /// Moving OfferId from row 6, for example, without changing its property would send the id
    /// under another key and check it against another limit.
    /// </summary>
    private static readonly EventField[] Fields =
    [
        new("ActionId", "action_id", FieldKind.Optional, 50),
        new("ActionTarget", "action_target", FieldKind.Optional, 256),
        new("ActionType", "action_type", FieldKind.Optional, 50),
        new("FamilyId", "family_id", FieldKind.Optional, 256),
        new("GenerationType", "generation_type", FieldKind.Required, 50),
        new("InteractionType", "interaction_type", FieldKind.Required, 50),
        new("OfferId", "offer_id", FieldKind.Required, 256),
        new("SubFamilyId", "sub_family_id", FieldKind.Required, 256),
    ];

    /// <summary>
    /// The first four fields are optional: null or empty text leaves them unset without a log
    /// entry, and reading them then gives an empty string.
    /// </summary>
    public string ActionId { get => Text(0); set => Set(0, value); }
    public string ActionTarget { get => Text(1); set => Set(1, value); }
    public string ActionType { get => Text(2); set => Set(2, value); }
    public string FamilyId { get => Text(3); set => Set(3, value); }
    public string GenerationType { get => Text(4); set => Set(4, value); }
    public string InteractionType { get => Text(5); set => Set(5, value); }
    public string OfferId { get => Text(6); set => Set(6, value); }
    public string SubFamilyId { get => Text(7); set => Set(7, value); }
}

public sealed class PromoBadgeClick() : PromoClick("promo_badge_click");
public sealed class PromoNotenoughcurrencyClick() : PromoClick("promo_notenoughcurrency_click");
public sealed class PromoShopofferssectionClick() : PromoClick("promo_shopofferssection_click");
public sealed class PromoStartpagepopupClick() : PromoClick("promo_startpagepopup_click");

/// <summary>
/// The new() constraint lets Build create the concrete event, so each needs a public constructor
/// without parameters.
/// </summary>
public abstract class PromoClickDataAsset<TEvent> : EventDataAsset<TEvent> where TEvent : PromoClick, new()
{
    public abstract string ActionId { get; }
    public abstract string ActionTarget { get; }
    public abstract string ActionType { get; }
    public abstract string FamilyId { get; }
    public abstract string GenerationType { get; }
    public abstract string InteractionType { get; }
    public abstract string OfferId { get; }
    public abstract string SubFamilyId { get; }

    /// <summary>
    /// In the initializer the left names are the event's properties and the right ones the asset's.
    /// </summary>
    protected override TEvent Build() => new()
    {
        ActionId = ActionId, ActionTarget = ActionTarget, ActionType = ActionType, FamilyId = FamilyId, GenerationType = GenerationType,
        InteractionType = InteractionType, OfferId = OfferId, SubFamilyId = SubFamilyId,
    };
}

public abstract class PromoBadgeClickDataAsset : PromoClickDataAsset<PromoBadgeClick>;
public abstract class PromoNotenoughcurrencyClickDataAsset : PromoClickDataAsset<PromoNotenoughcurrencyClick>;
public abstract class PromoShopofferssectionClickDataAsset : PromoClickDataAsset<PromoShopofferssectionClick>;
public abstract class PromoStartpagepopupClickDataAsset : PromoClickDataAsset<PromoStartpagepopupClick>;
