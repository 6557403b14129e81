/*
 * Ends the cycle of a level editor match: one state shows a played round, the other the window
 * after the match. Both rely on GameplayManager's active gameplay still being there; the first
 * casts it to LevelEditorGameplay to report that the round's events have been shown, the second
 * asks it for the result.
 */
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Match.Server;
using Rigward;

namespace Game.Match.LevelEditor;

/// <summary>Shows a round that the designer has had played.</summary>
public sealed class LevelEditorRoundResultState(
    ZoStatesManager statesManager, GameplayNetworkManager gameplayNetworkManager, Team team, TimeBridge timeBridge, ProfileManager profileManager, ExitMatchController exitMatchController)
    : RoundResultState(statesManager, gameplayNetworkManager, team, timeBridge, profileManager, exitMatchController)
{
    protected override void OnExitButtonPressed() => ExitMatchController.TriggerExitConfirmationPopup(() =>
    {
        // The puppets are completed before the transition, and only once the designer has
        // confirmed; until then the round goes on behind the popup.
        PuppetsMaster.Instance?.Complete();
        StatesManager.TransitionTo<LevelEditorMatchFinishState>();
    }, GenericPopupDataLoader.Instance.ExitEditorPopupData);

    protected override void OnRoundEventsHandledCustom() => ((LevelEditorGameplay)GameplayManager.Instance!.ActiveGameplay!).RoundEventsHandled();
}

/// <summary>Nothing was at stake.</summary>
public sealed class LevelEditorMatchFinishState(ZoStatesManager statesManager, IMatchExits exits, ProfileManager profileManager) : MatchFinishState(statesManager, exits)
{
    protected override bool ShouldSendAnalytics => false;

    public override async Task OnStateEnter()
    {
        await base.OnStateEnter();
        // The result is taken from the active gameplay at this moment, so the gameplay must not be
        // ended before this state has been entered.
        var data = new MatchEndWindowData(
            OnRestartSelected, OnBack, null, profileManager.GetLocalUserProfile(), profileManager.GetOpponentUserProfile(),
            GameplayManager.Instance!.ActiveGameplay!.GetMatchResultType(), default);
        await GameUIManager.Instance.EnterAsyncWithParameters<MatchEndWindow>(window => window.SetupAsync(data));
    }
}
