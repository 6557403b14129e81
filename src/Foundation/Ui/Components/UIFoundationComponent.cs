using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Core;

namespace Foundation.Ui;

/// <summary>Base of the game's windows and popups.</summary>
public abstract class UIFoundationComponent : UICanvasBasedUIComponent
{
    [Inject] private ZoStatesManager? zoStatesManager;

    private BlurManager? blur;

    /// <summary>Windows that blurred what lies behind them when this one had come.</summary>
    private int blurringWindows;

    /// <summary>How much of what lies behind the window is blurred while it is open.</summary>
    protected virtual BlurExtent BlurBehind => BlurExtent.None;

    /// <summary>The game state in which the window left.</summary>
    public override object? GetState() => zoStatesManager.Exists() ? zoStatesManager.GetActiveState() : null;

    public override Task OnUIEnter()
    {
        if (BlurBehind != BlurExtent.None) BlurManager.Instance.Activate(blurAll: BlurBehind == BlurExtent.Everything);
        if (BlurBehind == BlurExtent.Everything)
        {
            blur = BlurManager.Instance;
            blurringWindows = blur.Requests;
            blur.OnBlurStackUpdatedEvent += LieBehindTheNext;
            LieBehindTheNext();
        }
        return base.OnUIEnter();
    }

    public override Task OnUIExit(bool fromTopOfStack)
    {
        LeaveBlur();
        if (BlurBehind != BlurExtent.None) BlurManager.Instance.Deactivate();
        return base.OnUIExit(fromTopOfStack);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Captions.Localize(Owner);
    }

    protected override void OnDestroyed()
    {
        LeaveBlur();
        base.OnDestroyed();
    }

    private void LeaveBlur() => blur?.OnBlurStackUpdatedEvent -= LieBehindTheNext;

    /// <summary>A popup over this one blurs it like the rest: two sharp titles would stand in each other's way.</summary>
    private void LieBehindTheNext() => Canvas.Camera = blur!.Requests > blurringWindows && blur.ShouldBlurEverything ? Camera.Main : null;
}

/// <summary>World: the interface stays sharp.</summary>
public enum BlurExtent { None, World, Everything }
