/*
 * Describes a click event by a table of fields, with properties that read and write its values by
 * slot number, and an asset base class that builds such an event from values its subclasses
 * supply. A property's number is the position of its row in the table, so rows and numbers must
 * change together.
 */
namespace Game.Analytics;

/// <summary>A press on an offer in the shop's section.</summary>
public sealed class PromoShopofferssectionClick() : OberranEvent("promo_shopofferssection_click", Fields)
{
    /// <summary>
    /// Row 0 is ActionId and row 4 is GenerationType, hence Text(4) below. A row inserted in the
    /// middle shifts each later slot, so the properties after it need new numbers.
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

    public string ActionId { get => Text(0); set => Set(0, value); }
    public string ActionTarget { get => Text(1); set => Set(1, value); }
    public string ActionType { get => Text(2); set => Set(2, value); }
    public string FamilyId { get => Text(3); set => Set(3, value); }
    public string GenerationType { get => Text(4); set => Set(4, value); }
    public string InteractionType { get => Text(5); set => Set(5, value); }
    public string OfferId { get => Text(6); set => Set(6, value); }
    public string SubFamilyId { get => Text(7); set => Set(7, value); }
}

public abstract class PromoShopofferssectionClickDataAsset : EventDataAsset<PromoShopofferssectionClick>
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
    /// Reads the abstract values anew and returns a new event on each call. A field added to the
    /// event must be added here too, or the asset leaves it unset.
    /// </summary>
    protected override PromoShopofferssectionClick Build() => new()
    {
        ActionId = ActionId,
        ActionTarget = ActionTarget,
        ActionType = ActionType,
        FamilyId = FamilyId,
        GenerationType = GenerationType,
        InteractionType = InteractionType,
        OfferId = OfferId,
        SubFamilyId = SubFamilyId,
    };
}
