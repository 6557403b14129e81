using Foundation.Promotions;

namespace Game.Tabs;

/// <summary>The game's state while the menu is open, for areas that lead it to a screen of theirs.</summary>
public interface IMainMenu
{
    MainMenuStatesManager MainMenuStatesManager { get; }

    /// <param name="redirectDisplayType">The section with which it opens; null: at the top.</param>
    void GotoShop(DisplayType? redirectDisplayType);
}
