/*
 * Describes the client_init_extended event, which repeats the notification fields of client_init
 * and adds the result of the device check. That result is available at once, so Fill needs a
 * single round.
 */
namespace Foundation.Analytics;

/// <summary>Follows the begin of a session: whether the installed game is genuine.</summary>
public sealed class ClientInitExtended() : OberranEvent("client_init_extended", Fields)
{
    /// <summary>
    /// The properties below address these entries by position, so the order must match their
    /// numbers. DeviceCompromised goes out under the key "user_var".
    /// </summary>
    private static readonly EventField[] Fields =
    [
        new("DeviceCompromised", "user_var", FieldKind.Value),
        new("NotificationId", "notification_id", FieldKind.Optional, 256),
        new("NotificationsEnabled", "notifications_enabled", FieldKind.Value),
        new("PushToken", "push_token", FieldKind.Optional, 256),
    ];

    public string NotificationId { get => Text(1); set => Set(1, value); }
    public bool NotificationsEnabled { set => Set(2, value); }
    public string PushToken { get => Text(3); set => Set(3, value); }

    protected override void Fill(Action continuation)
    {
        // A value set beforehand is kept and the check is not read.
        if (!IsSet(0)) Set(0, OberranDefaults.DeviceCompromised);
        base.Fill(continuation);
    }
}

public abstract class ClientInitExtendedDataAsset : EventDataAsset<ClientInitExtended>
{
    public abstract string NotificationId { get; }
    public abstract bool? NotificationsEnabled { get; }
    public abstract string PushToken { get; }

    protected override ClientInitExtended Build()
    {
        var built = new ClientInitExtended { NotificationId = NotificationId, PushToken = PushToken };
        // An unknown setting (null) stays unset instead of being sent as false.
        if (NotificationsEnabled is { } enabled) built.NotificationsEnabled = enabled;
        return built;
    }
}
