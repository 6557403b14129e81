using Foundation.Core;

namespace Game.Tabs;

/// <summary>The state machine of the menu's tabs and screens.</summary>
public sealed class MainMenuStatesManager : ZoStatesManager
{
    /// <summary>Null until the menu's state has handed it over.</summary>
    public IHUDWindowsController? HUDWindowsController { get; set; }

    public void Initialize(IHUDWindowsController controller) => HUDWindowsController = controller;
}
