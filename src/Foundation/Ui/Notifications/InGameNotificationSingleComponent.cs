using Engine;

namespace Foundation.Ui;

/// <summary>Shows one object while its type reports.</summary>
public sealed class InGameNotificationSingleComponent : BaseInGameNotification
{
    [Serialized] private SceneObject? notificationIcon;

    protected override void Refresh() => notificationIcon?.SetActive(Reports);
}
