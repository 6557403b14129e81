/*
 * Opens one popup at a time over a blurred background, and takes popup and blur away together when
 * one of its buttons is clicked or the page goes.
 */
using Engine;
using Foundation.Ui;

namespace Desktop;

/// <summary>Opens a popup; what lies behind it is blurred.</summary>
public sealed class PopupPage : Component
{
    [Serialized] private Template popup = null!;
    [Serialized] private Button open = null!;

    private SceneObject? shown;

    protected override void OnCreated() => open.Clicked += Open;

    protected override void OnDestroyed() => Close();

    private void Open()
    {
        // A second copy would take the first one's place in shown, and Close could no longer reach
        // it.
        if (shown.Exists()) return;
        BlurManager.Instance.Activate(blurAll: true);
        shown = popup.Copy();
        foreach (var button in shown.GetComponentsInChildren<Button>()) button.Clicked += Close;
    }

    private void Close()
    {
        if (!shown.Exists()) return;
        shown.Destroy();
        if (GameLoop.IsRunning) BlurManager.Instance.Deactivate();
    }
}
