/*
 * Turns a use of the control beside it into a fixed on or off state for one notification type. It
 * listens only while active, and does nothing when there is no control or no manager.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>Switches a notification when the player uses the control on the same object.</summary>
public sealed class InGameNotificationAdapter : Component
{
    [Serialized] private InGameNotificationType notificationType;
    [Serialized] private bool showNotificationIcon;
    private ICustomAction? customAction;

    protected override void OnCreated() => customAction = GetComponent<ICustomAction>();

    protected override void OnActivated()
    {
        if (customAction is not null) customAction.CustomAction += Notify;
    }

    protected override void OnDeactivated()
    {
        if (customAction is not null) customAction.CustomAction -= Notify;
    }

    private void Notify()
    {
        if (InGameNotificationManager.Instance is not { } manager) return;
        // Also clears the record's text, and throws when the manager has no record of this type.
        manager.SetNotifyInternal(notificationType, showNotificationIcon, null);
        manager.UpdateNotifications();
    }
}
