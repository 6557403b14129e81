using Engine;
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Ui;
using Game.Match.Modes;
using Game.Match.Pitch;
using Rigward;

namespace Game.Match.Phases;

/// <summary>Shows how a match has ended. The player's way out leads to the menu.</summary>
public abstract class MatchFinishState(ZoStatesManager statesManager, IMatchExits exits) : ZoState(statesManager)
{
    /// <summary>Until the window hides the pitch.</summary>
    private const double BackdropSeconds = 0.3;

    protected virtual bool ShouldSendAnalytics => true;

    public override Task OnStateEnter()
    {
        exits.ShowHeaderAsync().Forget();
        InputManager.Instance?.SwitchInputManagerToNone();
        ResetPuppetsAsync().Forget();
        exits.TellOfMatch();
        return Task.CompletedTask;
    }

    public override async Task OnStateExit()
    {
        await exits.ShowLoadingAsync();
        exits.HideHeaderAsync().Forget();
        GameUIManager.Instance.ExitAsync<MatchEndWindow>().Forget();
        CameraManager.Instance.EnableCamera(VirtualCameras.MatchEnter);
        GameplayManager.Instance?.ExitGame(ExitReason.MatchFinished);
    }

    protected void OnBack()
    {
        exits.ToMainMenu();
        Report("back");
    }

    protected void OnRestartSelected()
    {
        GameUIManager.Instance.ExitAsync<MatchEndWindow>().Forget();
        GameplayManager.Instance?.ActiveGameplay?.Restart();
        Report("rematch");
    }

    /// <summary>Behind the result: whoever grieves would jump up from his knees, and whoever dances would stand still.</summary>
    private static async Task ResetPuppetsAsync()
    {
        var director = PuppetsMaster.Instance;
        await Wait.Until(() => GameUIManager.Instance.IsUIOpen(typeof(MatchEndWindow)) || !director.Exists());
        await Wait.Seconds(BackdropSeconds);
        if (director.Exists()) director.Reset();
    }

    private void Report(string button)
    {
        if (ShouldSendAnalytics) OberranEventFactory.ReportMatchEndButtonEvent(button);
    }
}
