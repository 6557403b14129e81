/*
 * Gathers the fields of the client_init event in several rounds, because two of them arrive
 * through callbacks. Fill first reads what the device knows at once, then asks for the advertising
 * setting, then for the device id, and each answer schedules Fill again. When nothing is left to
 * ask, the base class gets the continuation. ClientInitDataAsset builds the same event from
 * content and supplies the notification fields, leaving the rest to Fill.
 */
using Foundation.Core;

namespace Foundation.Analytics;

/// <summary>The game has begun a session. It describes the device itself, which takes some frames.</summary>
public sealed class ClientInit() : OberranEvent("client_init", Fields)
{
    /// <summary>
    /// Positions in Fields, counted from 0: DeviceId is 7 because device_id is the eighth entry.
    /// Inserting or moving an entry means changing these numbers and those in DeviceValues too.
    /// </summary>
    private const int AdvertisingTrackingEnabled = 0, DeviceId = 7, Notification = 13, Notifications = 14, Push = 17;

    private static readonly EventField[] Fields =
    [
        new("AdvertisingTrackingEnabled", "advertising_tracking_enabled", FieldKind.Value),
        new("BundleId", "bundle_id", FieldKind.Required),
        new("ClientGameVersion", "client_game_version", FieldKind.Optional),
        new("ClientModuleVersion", "client_module_version", FieldKind.Required),
        new("DeviceArchitecture", "device_architecture", FieldKind.Optional),
        new("DeviceDisplayHeight", "device_display_height", FieldKind.Value),
        new("DeviceDisplayWidth", "device_display_width", FieldKind.Value),
        new("DeviceId", "device_id", FieldKind.Required),
        new("DeviceLanguage", "device_language", FieldKind.Optional),
        new("DeviceName", "device_name", FieldKind.Optional),
        new("DeviceNrCores", "device_nr_cores", FieldKind.Value),
        new("DeviceRam", "device_ram", FieldKind.Value),
        new("DeviceType", "device_type", FieldKind.Optional),
        new("NotificationId", "notification_id", FieldKind.Optional, 256),
        new("NotificationsEnabled", "notifications_enabled", FieldKind.Value),
        new("OsVersion", "os_version", FieldKind.Optional),
        new("Platform", "platform", FieldKind.Required),
        new("PushToken", "push_token", FieldKind.Optional, 256),
        new("Timezone", "timezone", FieldKind.Required),
        new("VendorId", "vendor_id", FieldKind.Optional),
    ];

    // What the device knows at once, by field.
    private static readonly (int Field, Func<object?> Read)[] DeviceValues =
    [
        (1, () => OberranDefaults.BundleId), (2, () => OberranDefaults.ClientGameVersion), (3, () => OberranDefaults.ClientModuleVersion),
        (4, () => OberranDefaults.DeviceArchitecture), (5, () => OberranDefaults.DeviceDisplayHeight), (6, () => OberranDefaults.DeviceDisplayWidth),
        (8, () => OberranDefaults.DeviceLanguage), (9, () => OberranDefaults.DeviceName), (10, () => OberranDefaults.DeviceNrCores),
        (11, () => OberranDefaults.DeviceRam), (12, () => OberranDefaults.DeviceType), (15, () => OberranDefaults.OsVersion),
        (16, () => OberranDefaults.Platform), (18, () => OberranDefaults.Timezone), (19, () => OberranDefaults.VendorId),
    ];

    private bool askedForDeviceId;

    public string NotificationId { get => Text(Notification); set => Set(Notification, value); }
    public bool NotificationsEnabled { set => Set(Notifications, value); }
    public string PushToken { get => Text(Push); set => Set(Push, value); }

    protected override void Fill(Action continuation)
    {
        // Values set beforehand win over the device's own, and later rounds pass over what is
        // already set. The readers are functions, so a value is fetched when the event is filled
        // and not when the class is loaded.
        foreach (var (field, read) in DeviceValues)
            if (!IsSet(field)) Set(field, read());

        if (!IsSet(AdvertisingTrackingEnabled))
        {
            OberranDefaults.AdvertisingTrackingEnabled(enabled =>
            {
                // The answer is stored before Fill is scheduled again. The field takes every
                // value, so the next round finds it set, be it true or false, and goes on to the
                // device id.
                Set(AdvertisingTrackingEnabled, enabled);
                EngineThreadDispatcher.Invoke(() => Fill(continuation), false);
            });
        }
        else if (!IsSet(DeviceId) && !askedForDeviceId)
        {
            // Asked once: a device without an identifier must not hold the event back for ever.
            askedForDeviceId = true;
            OberranDefaults.DeviceId(id =>
            {
                // The field is Required and refuses an empty id. It may then still be unset in the
                // next round, where askedForDeviceId leads on to the last branch.
                Set(DeviceId, id);
                EngineThreadDispatcher.Invoke(() => Fill(continuation), false);
            });
        }
        else
        {
            // The earlier rounds only pass the continuation along, and this branch alone hands it
            // to the base class.
            base.Fill(continuation);
        }
    }
}

public abstract class ClientInitDataAsset : EventDataAsset<ClientInit>
{
    public abstract string NotificationId { get; }
    public abstract bool? NotificationsEnabled { get; }
    public abstract string PushToken { get; }

    protected override ClientInit Build()
    {
        var built = new ClientInit { NotificationId = NotificationId, PushToken = PushToken };
        // Null means unknown and leaves the field unset, which differs from reporting false.
        if (NotificationsEnabled is { } enabled) built.NotificationsEnabled = enabled;
        return built;
    }
}
