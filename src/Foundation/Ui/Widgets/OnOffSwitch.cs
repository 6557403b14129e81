/*
 * Flips between two objects on each click of its button and reports the new value. Code that sets
 * IsOn changes the look alone, so a listener may set it without causing another event.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>A button that flips between two looks.</summary>
public sealed class OnOffSwitch : Component, IPointerDownHandler
{
    [Serialized] private Button button = null!;
    [Serialized] private SceneObject? onState;
    [Serialized] private SceneObject? offState;
    private bool isOn;

    /// <summary>The player flipped the switch.</summary>
    public event Action<bool>? OnValueChangedEvent;

    /// <summary>Raises no event.</summary>
    public bool IsOn
    {
        set
        {
            isOn = value;
            onState?.SetActive(value);
            offState?.SetActive(!value);
        }
    }

    /// <summary>
    /// Prepares the look that the coming click will show: the off state while the switch is on.
    /// </summary>
    public void OnPointerDown(PointerEvent e) => (isOn ? offState : onState)?.PreparePictures();

    protected override void OnStarted() => button.Clicked += Flip;

    protected override void OnDestroyed() => button.Clicked -= Flip;

    private void Flip()
    {
        // The look changes first, so listeners find the switch already flipped.
        IsOn = !isOn;
        OnValueChangedEvent?.Invoke(isOn);
    }
}
