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
    protected virtual bool ShouldSendAnalytics => true;

    public override Task OnStateEnter()
    {
        exits.ShowHeaderAsync().Forget();
        InputManager.Instance?.SwitchInputManagerToNone();
        PuppetsMaster.Instance?.Reset();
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

    private void Report(string button)
    {
        if (ShouldSendAnalytics) OberranEventFactory.ReportMatchEndButtonEvent(button);
    }
}
