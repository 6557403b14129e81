/*
 * Describes a click by the feature, the element's placement and the kind of interaction, either
 * set in code through the properties of FeatureClick or taken from content through
 * FeatureClickDataAsset. The properties keep no state of their own: each reads and writes the
 * event's field at its position in Fields.
 */
namespace Foundation.Analytics;

/// <summary>A press on an element of a feature's screen.</summary>
public sealed class FeatureClick() : OberranEvent("feature_click", Fields)
{
    /// <summary>
    /// The order is tied to the numbers in the properties below: Placement uses 5 because it is the
    /// sixth entry. FeatureType alone is Optional and may be missing without a warning.
    /// </summary>
    private static readonly EventField[] Fields =
    [
        new("ExtraInfo", "extra_info", FieldKind.Required),
        new("FeatureFamily", "feature_family", FieldKind.Required, 50),
        new("FeatureSubFamily", "feature_sub_family", FieldKind.Required, 256),
        new("FeatureType", "feature_type", FieldKind.Optional, 50),
        new("InteractionType", "interaction_type", FieldKind.Required, 50),
        new("Placement", "placement", FieldKind.Required, 50),
        new("RefId", "ref_id", FieldKind.Required, 256),
    ];

    /// <summary>
    /// The one field that holds a list and not a text, hence List instead of Text and no limit of
    /// length.
    /// </summary>
    public IReadOnlyList<object?> ExtraInfo { get => List(0); set => Set(0, value); }
    public string FeatureFamily { get => Text(1); set => Set(1, value); }
    public string FeatureSubFamily { get => Text(2); set => Set(2, value); }
    public string FeatureType { get => Text(3); set => Set(3, value); }
    public string InteractionType { get => Text(4); set => Set(4, value); }
    public string Placement { get => Text(5); set => Set(5, value); }
    public string RefId { get => Text(6); set => Set(6, value); }
}

public abstract class FeatureClickDataAsset : EventDataAsset<FeatureClick>
{
    public abstract IReadOnlyList<object?> ExtraInfo { get; }
    public abstract string FeatureFamily { get; }
    public abstract string FeatureSubFamily { get; }
    public abstract string FeatureType { get; }
    public abstract string InteractionType { get; }
    public abstract string Placement { get; }
    public abstract string RefId { get; }

    /// <summary>
    /// Makes a new event at each call from the asset's values at that moment. Queue runs OnQueue
    /// first, so values prepared there are included, whereas TransmitWithResponse builds without
    /// that step.
    /// </summary>
    protected override FeatureClick Build() => new()
    {
        ExtraInfo = ExtraInfo,
        FeatureFamily = FeatureFamily,
        FeatureSubFamily = FeatureSubFamily,
        FeatureType = FeatureType,
        InteractionType = InteractionType,
        Placement = Placement,
        RefId = RefId,
    };
}
