using Engine;

namespace Foundation.Ui;

/// <summary>Shows several objects while its type reports.</summary>
public sealed class InGameNotificationListComponent : BaseInGameNotification
{
    [Serialized] private List<SceneObject> notificationObjects = [];

    protected override void Refresh()
    {
        foreach (var shown in notificationObjects) shown.SetActive(Reports);
    }
}
