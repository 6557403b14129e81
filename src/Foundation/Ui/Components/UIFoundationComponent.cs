using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Core;

namespace Foundation.Ui;

/// <summary>Base of the game's windows and popups.</summary>
public abstract class UIFoundationComponent : UICanvasBasedUIComponent
{
    [Inject] private ZoStatesManager? zoStatesManager;

    /// <summary>How much of what lies behind the window is blurred while it is open.</summary>
    protected virtual BlurExtent BlurBehind => BlurExtent.None;

    /// <summary>The game state in which the window left.</summary>
    public override object? GetState() => zoStatesManager.Exists() ? zoStatesManager.GetActiveState() : null;

    public override Task OnUIEnter()
    {
        if (BlurBehind != BlurExtent.None) BlurManager.Instance.Activate(blurAll: BlurBehind == BlurExtent.Everything);
        if (BlurBehind == BlurExtent.Everything) BlurManager.Instance.Add(Canvas);
        return base.OnUIEnter();
    }

    public override Task OnUIExit(bool fromTopOfStack)
    {
        if (BlurBehind != BlurExtent.None) BlurManager.Instance.Deactivate();
        if (BlurBehind == BlurExtent.Everything) BlurManager.Instance.Remove(Canvas);
        return base.OnUIExit(fromTopOfStack);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Captions.Localize(Owner);
    }
}

/// <summary>World: the interface stays sharp.</summary>
public enum BlurExtent { None, World, Everything }
