using Engine;

namespace Foundation.Ui;

/// <summary>The main button of a window: Enter and Space press it while nothing lies above.</summary>
[Requires(typeof(Button))]
public sealed class PressedByKeys : Component
{
    private UIComponent? window;

    protected override void OnStarted() => window = Owner.GetComponentInParent<UIComponent>();

    protected override void OnFrame()
    {
        var input = GameLoop.Current.Input;
        if (!input.WentDown(Key.Enter) && !input.WentDown(Key.Space)) return;
        if (window is not null && GameUIManager.Instance.GetTopMostInstance() == window) GetComponent<Button>()!.Click();
    }
}
