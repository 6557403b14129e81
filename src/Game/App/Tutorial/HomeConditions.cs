using Engine;
using Foundation.Core;
using Foundation.Ui;
using Game.Tutorial;

namespace Game.App;

/// <summary>The player is at home, with header and footer around him.</summary>
public sealed class IsInMainMenuInitialSubState : TutorialConditionBase
{
    private static readonly Type[] Frame = [typeof(MainMenuWindow), typeof(MainMenuHeaderWindow), typeof(MainMenuFooterWindow)];

    public override bool IsValid() =>
        TutorialManager.Instance.Resolve<ZoStatesManager>().GetActiveState() is MainMenuState menu && menu.MainMenuStatesManager.Exists()
        && menu.MainMenuStatesManager.GetActiveState() is MainMenuInitialSubState && Array.TrueForAll(Frame, GameUIManager.Instance.IsUIOpen);
}

/// <summary>The game has just started: the menu still has to be loaded.</summary>
public sealed class ShouldMainMenuLoad : TutorialConditionBase
{
    public override bool IsValid() => TutorialManager.Instance.Resolve<ZoStatesManager>().GetActiveState() is DeckLoadState;
}
