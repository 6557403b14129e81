using Engine;

namespace Foundation.Ui;

/// <summary>Shows an icon and the type's text while the type reports.</summary>
public sealed class InGameNotificationWithTextComponent : BaseInGameNotification
{
    [Serialized] private SceneObject? notificationIcon;
    [Serialized] private Label? textComponent;

    protected override void Refresh()
    {
        textComponent?.Text = Notification?.Text ?? "";
        notificationIcon?.SetActive(Reports);
    }
}
