using Engine;
using Foundation.Ui;
using Game.Progression;
using Game.Tabs;

namespace Game.App;

/// <summary>Leads from the home screen to the trophy road.</summary>
public sealed class TrophyRoadScreenOpener : ITrophyRoadScreenOpener
{
    public async Task EnterTrophyRoad()
    {
        await LoadingWindow.ShowAsync();
        if (GameLoop.Current.Scenes.FindFirst<MainMenuStatesManager>() is not { } tabs) return;
        if (tabs.GetActiveState() is not MainMenuInitialSubState { IsInCharge: true })
        {
            // The player has pressed another tab meanwhile.
            await GameUIManager.Instance.ExitAsync<LoadingWindow>();
            return;
        }
        tabs.TransitionTo<MainMenuTrophyRoadSubState>();
        await Wait.Until(() => !tabs.Exists() || GameUIManager.Instance.IsUIOpen(typeof(TrophyRoadWindow)));
    }
}
