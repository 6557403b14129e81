using Engine;
using Engine.Container;
using Game.Config;
using Game.Core;

namespace Game.Ui;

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
