/*
 * Describes an impression event by a table of fields and numbered properties over it, with an
 * asset base class whose Build copies a subclass's values into a new event.
 */
namespace Game.Analytics;

/// <summary>An offer in the shop's section was shown.</summary>
public sealed class PromoShopofferssectionImpression() : OberranEvent("promo_shopofferssection_impression", Fields)
{
    /// <summary>
    /// The position of a row is the slot used by its property: OfferId is row 2 and so Text(2). The
    /// numbers are this event's own; in the click event OfferId has slot 6, and SubFamilyId is
    /// required there but optional here.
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

public abstract class PromoShopofferssectionImpressionDataAsset : EventDataAsset<PromoShopofferssectionImpression>
{
    public abstract string FamilyId { get; }
    public abstract string GenerationType { get; }
    public abstract string OfferId { get; }
    public abstract string SubFamilyId { get; }

    protected override PromoShopofferssectionImpression Build() => new()
    {
        FamilyId = FamilyId,
        GenerationType = GenerationType,
        OfferId = OfferId,
        SubFamilyId = SubFamilyId,
    };
}
