/*
 * Keeps two objects in step with a toggle: Show runs on a change, on activation and after a silent
 * set, and makes one active and the other inactive.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>Shows one object while the toggle beside it is on, another while it is off.</summary>
[Requires(typeof(Toggle))]
public sealed class ZoToggle : Component, IPointerDownHandler
{
    [Serialized] private RectTransform? objectOff;
    [Serialized] private RectTransform? objectOn;

    public Toggle Toggle { get; private set; } = null!;

    protected override void OnCreated()
    {
        Toggle = GetComponent<Toggle>()!;
        Toggle.Changed += Show;
    }

    protected override void OnActivated() => Show(Toggle.IsOn);

    protected override void OnDestroyed() => Toggle.Changed -= Show;

    /// <summary>
    /// Prepares the object that is hidden now and that a flip would show: objectOff while the
    /// toggle is on.
    /// </summary>
    public void OnPointerDown(PointerEvent e) => (Toggle.IsOn ? objectOff : objectOn)?.Owner.PreparePictures();

    public void SetIsOnWithoutNotify(bool value)
    {
        Toggle.SetIsOnWithoutNotify(value);
        Show(value);
    }

    private void Show(bool isOn)
    {
        objectOff?.Owner.SetActive(!isOn);
        objectOn?.Owner.SetActive(isOn);
    }
}
