/*
 * Describes the install source event, which has to fetch the device id before it can be sent. Fill
 * therefore runs twice: the first pass asks for the id, and its answer starts the second, which
 * checks the fields and sends.
 */
using Foundation.Core;

namespace Foundation.Analytics;

/// <summary>How the player came to install the game.</summary>
public sealed class UaTracker() : OberranEvent("ua_tracker", Fields)
{
    /// <summary>
    /// The row of the device id in the table below; it has no property, which is why Network uses
    /// index 4.
    /// </summary>
    private const int DeviceId = 3;

    private static readonly EventField[] Fields =
    [
        new("AdGroup", "ad_group", FieldKind.Optional, 256),
        new("AdId", "ad_id", FieldKind.Required, 256),
        new("Campaign", "campaign", FieldKind.Optional, 256),
        new("DeviceId", "device_id", FieldKind.Required),
        new("Network", "network", FieldKind.Optional, 256),
    ];

    /// <summary>
    /// Ends the second pass even when the id came back empty and was refused by Set; testing IsSet
    /// alone would ask again without end.
    /// </summary>
    private bool askedForDeviceId;

    public string AdGroup { get => Text(0); set => Set(0, value); }
    public string AdId { get => Text(1); set => Set(1, value); }
    public string Campaign { get => Text(2); set => Set(2, value); }
    public string Network { get => Text(4); set => Set(4, value); }

    protected override void Fill(Action continuation)
    {
        if (IsSet(DeviceId) || askedForDeviceId)
        {
            base.Fill(continuation);
            return;
        }
        askedForDeviceId = true;
        OberranDefaults.DeviceId(id =>
        {
            Set(DeviceId, id);
            // The answer may come on any thread, so the rest of the work is handed to the engine's
            // dispatcher.
            EngineThreadDispatcher.Invoke(() => Fill(continuation), false);
        });
    }
}

public abstract class UaTrackerDataAsset : EventDataAsset<UaTracker>
{
    public abstract string AdGroup { get; }
    public abstract string AdId { get; }
    public abstract string Campaign { get; }
    public abstract string Network { get; }

    protected override UaTracker Build() => new() { AdGroup = AdGroup, AdId = AdId, Campaign = Campaign, Network = Network };
}
