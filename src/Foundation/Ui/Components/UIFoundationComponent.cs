using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Core;

namespace Foundation.Ui;

/// <summary>Base of the game's windows and popups.</summary>
public abstract class UIFoundationComponent : UICanvasBasedUIComponent
{
    [Inject] private ZoStatesManager? zoStatesManager;

    /// <summary>The game state in which the window left.</summary>
    public override object? GetState() => zoStatesManager.Exists() ? zoStatesManager.GetActiveState() : null;

    protected override void OnCreated()
    {
        base.OnCreated();
        Captions.Localize(Owner);
    }
}
