/*
 * Subscribes to the manager's static refresh event on activation and refreshes once at the same
 * time, since announcements made while inactive were missed. Subclasses draw what Reports says,
 * which is false without a manager or a record.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>A badge: follows the record of its type while it is active.</summary>
public abstract class BaseInGameNotification : Component
{
    [Serialized] private InGameNotificationType notificationType;

    protected override void OnActivated()
    {
        InGameNotificationManager.OnNotificationsRefreshedEvent += Refresh;
        Refresh();
    }

    protected override void OnDeactivated() => InGameNotificationManager.OnNotificationsRefreshedEvent -= Refresh;

    protected InGameNotificationInfo? Notification => InGameNotificationManager.Instance?.GetNotification(notificationType);

    protected bool Reports => Notification is { Notify: true };

    protected abstract void Refresh();
}
