/*
 * Describes one event with four required texts and the asset type that builds it from its own
 * values. The setters store through the base's Set, which refuses null or empty text with a logged
 * error; queuing then warns about the gap and sends the event without that field.
 */
namespace Foundation.Analytics;

/// <summary>A feature's screen or element was shown.</summary>
public sealed class FeatureImpression() : OberranEvent("feature_impression", Fields)
{
    /// <summary>
    /// The position in this table is the number the properties below pass to Text and Set, so a
    /// reordered row must be renumbered there.
    /// </summary>
    private static readonly EventField[] Fields =
    [
        new("FeatureFamily", "feature_family", FieldKind.Required, 50),
        new("FeatureSubFamily", "feature_sub_family", FieldKind.Required, 256),
        new("Placement", "placement", FieldKind.Required, 50),
        new("RefId", "ref_id", FieldKind.Required, 256),
    ];

    public string FeatureFamily { get => Text(0); set => Set(0, value); }
    public string FeatureSubFamily { get => Text(1); set => Set(1, value); }
    public string Placement { get => Text(2); set => Set(2, value); }
    public string RefId { get => Text(3); set => Set(3, value); }
}

public abstract class FeatureImpressionDataAsset : EventDataAsset<FeatureImpression>
{
    public abstract string FeatureFamily { get; }
    public abstract string FeatureSubFamily { get; }
    public abstract string Placement { get; }
    public abstract string RefId { get; }

    protected override FeatureImpression Build() => new()
    {
        FeatureFamily = FeatureFamily,
        FeatureSubFamily = FeatureSubFamily,
        Placement = Placement,
        RefId = RefId,
    };
}
