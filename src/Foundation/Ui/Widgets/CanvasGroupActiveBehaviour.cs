/*
 * Switches a canvas group's input and alpha together; the object itself stays active. With the
 * default values an inactive group is fully transparent.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>Shows a group as usable or not.</summary>
public sealed class CanvasGroupActiveBehaviour : Component
{
    [Serialized] private CanvasGroup canvasGroup = null!;
    [Serialized] private float activeAlpha = 1;
    [Serialized] private float deActiveAlpha;

    public void SetActive(bool active)
    {
        canvasGroup.Interactable = active;
        canvasGroup.Alpha = active ? activeAlpha : deActiveAlpha;
    }
}
