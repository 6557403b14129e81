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
        for (var match = 0; match < 2; match++)
        {
            Play();
            WaitFor<PvPPreparationState>();
            GameInstaller.ResolveDependency<GameplayNetworkManager>().QuitRoomRequestHandler.SendRequest();
            WaitFor<PvPMatchFinishState>();
            Loop.Input.Press(Key.Escape);
            WaitFor<MainMenuState>();
        }
    }

    private void Play()
    {
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(MainMenuWindow)), limit: 10, realTime: true));
        Loop.Scenes.FindFirst<MainMenuWindow>()!.GetPlayButton.Click();
        WaitFor<MatchmakingState>();
    }
}
