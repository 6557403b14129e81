using Engine;

namespace Foundation.Ui;

/// <summary>Shows some objects while its type reports, others while it does not.</summary>
public sealed class InGameNotificationToggleComponent : BaseInGameNotification
{
    [Serialized] private List<SceneObject> activeStateObjects = [];
    [Serialized] private List<SceneObject> inactiveStateObjects = [];

    protected override void Refresh()
    {
        foreach (var shown in activeStateObjects) shown.SetActive(Reports);
        foreach (var shown in inactiveStateObjects) shown.SetActive(!Reports);
    }
}
