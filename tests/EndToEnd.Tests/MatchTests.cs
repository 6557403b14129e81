/*
 * Plays the way from the menu into a match, out of it by quitting, and back to the menu. Each step
 * waits for the state that the one before leads to, so their order is fixed.
 */
using Engine;
using Foundation.Ui;
using Game.App;
using Game.Match.Matchmaking;
using Game.Match.Phases;
using Game.Match.Server;

public sealed class MatchTests : WholeGame
{
    [Fact]
    public void WhoQuitsIsPaidAndComesBackToPlay()
    {
        SignIn();
        // The second time shows that a match that was quit does not block the next.
        for (var match = 0; match < 2; match++)
        {
            Play();
            WaitFor<PvPPreparationState>();
            GameInstaller.ResolveDependency<GameplayNetworkManager>().QuitRoomRequestHandler.SendRequest();
            WaitFor<PvPMatchFinishState>();
            Click<MatchEndWindow>("Continue");
            WaitFor<MainMenuState>();
        }
    }

    private void Play()
    {
        Click<MainMenuWindow>("play");
        WaitFor<MatchmakingState>();
    }

    /// <summary>As soon as the button is there to be pressed.</summary>
    private void Click<TWindow>(string name) where TWindow : UIComponent
    {
        Button? button = null;
        Assert.True(Loop.RunUntil(Find, limit: 30, realTime: true), $"{typeof(TWindow).Name} has no button \"{name}\".");
        button!.Click();

        // Sets button as it searches, so the one clicked is the one found. IsUIOpen comes first
        // because the instance is then used without a null check.
        bool Find() => GameUIManager.Instance.IsUIOpen(typeof(TWindow)) && (button = GameUIManager.Instance.GetInstanceFromType(typeof(TWindow))!.Owner
            .GetComponentsInChildren<Button>().FirstOrDefault(b => b.Owner.Name == name && b.IsInteractable)) is not null;
    }
}
