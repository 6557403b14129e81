/*
 * Describes a report to the support, with an asset type that can build it from fixed texts. The
 * three fields are optional, so a null or empty one is skipped silently; with none set the event
 * still goes out, as an empty JSON object.
 */
namespace Foundation.Analytics;

/// <summary>Something is reported to the support.</summary>
public sealed class ReportTicket() : OberranEvent("report_ticket", Fields)
{
    /// <summary>
    /// The order must match the indexes 0 to 2 in the properties below.
    /// </summary>
    private static readonly EventField[] Fields =
    [
        new("EntryPoint", "entry_point", FieldKind.Optional, 50),
        new("RefId", "ref_id", FieldKind.Optional, 256),
        new("ReportTarget", "report_target", FieldKind.Optional, 256),
    ];

    public string EntryPoint { get => Text(0); set => Set(0, value); }
    public string RefId { get => Text(1); set => Set(1, value); }
    public string ReportTarget { get => Text(2); set => Set(2, value); }
}

public abstract class ReportTicketDataAsset : EventDataAsset<ReportTicket>
{
    public abstract string EntryPoint { get; }
    public abstract string RefId { get; }
    public abstract string ReportTarget { get; }

    protected override ReportTicket Build() => new()
    {
        EntryPoint = EntryPoint,
        RefId = RefId,
        ReportTarget = ReportTarget,
    };
}
