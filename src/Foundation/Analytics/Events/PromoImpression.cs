/*
 * Holds the fields shared by the events for shown offers; the concrete classes differ only in the
 * type name they hand to the constructor. The generic asset fills such an event from its abstract
 * texts, and one closed asset class exists per event. Only GenerationType and OfferId are
 * required, so the two family ids may stay empty without a log entry.
 */
namespace Foundation.Analytics;

/// <summary>An offer was shown; where it stood is the event's type.</summary>
public abstract class PromoImpression(string eventType) : OberranEvent(eventType, Fields)
{
    /// <summary>
    /// Properties refer to these rows by number. SubFamilyId is optional here but required in
    /// PromoClick, so the same offer data can pass silently as an impression and log an error as a
    /// click.
    /// </summary>
    private static readonly EventField[] Fields =
    [
        new("FamilyId", "family_id", FieldKind.Optional, 256),
        new("GenerationType", "generation_type", FieldKind.Required, 50),
        new("OfferId", "offer_id", FieldKind.Required, 256),
        new("SubFamilyId", "sub_family_id", FieldKind.Optional, 256),
    ];

    public string FamilyId { get => Text(0); set => Set(0, value); }
    public string GenerationType { get => Text(1); set => Set(1, value); }
    public string OfferId { get => Text(2); set => Set(2, value); }
    public string SubFamilyId { get => Text(3); set => Set(3, value); }
}

public sealed class PromoBadgeImpression() : PromoImpression("promo_badge_impression");
public sealed class PromoNotenoughcurrencyImpression() : PromoImpression("promo_notenoughcurrency_impression");
public sealed class PromoShopofferssectionImpression() : PromoImpression("promo_shopofferssection_impression");
public sealed class PromoStartpagepopupImpression() : PromoImpression("promo_startpagepopup_impression");

public abstract class PromoImpressionDataAsset<TEvent> : EventDataAsset<TEvent> where TEvent : PromoImpression, new()
{
    public abstract string FamilyId { get; }
    public abstract string GenerationType { get; }
    public abstract string OfferId { get; }
    public abstract string SubFamilyId { get; }

    /// <summary>
    /// Setting an empty family id is harmless: Set returns before marking it, and Serialize writes
    /// only marked fields.
    /// </summary>
    protected override TEvent Build() => new() { FamilyId = FamilyId, GenerationType = GenerationType, OfferId = OfferId, SubFamilyId = SubFamilyId };
}

public abstract class PromoBadgeImpressionDataAsset : PromoImpressionDataAsset<PromoBadgeImpression>;
public abstract class PromoNotenoughcurrencyImpressionDataAsset : PromoImpressionDataAsset<PromoNotenoughcurrencyImpression>;
public abstract class PromoShopofferssectionImpressionDataAsset : PromoImpressionDataAsset<PromoShopofferssectionImpression>;
public abstract class PromoStartpagepopupImpressionDataAsset : PromoImpressionDataAsset<PromoStartpagepopupImpression>;
