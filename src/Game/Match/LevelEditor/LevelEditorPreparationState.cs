/*
 * Lets one person prepare both sides of a round. On entry both sides get a new hand and one half
 * of the pitch is opened; the switch button swaps the sides' infos, refreshes the window and opens
 * the other half. When the round's events arrive, the state moves on to
 * LevelEditorRoundResultState. Whatever is shown is read from Players.LocalPlayerRoundState, so a
 * swap has to come before any refresh.
 */
using Engine;
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Match.Server;

namespace Game.Match.LevelEditor;

/// <summary>The designer builds both halves, one after the other, as often as he likes.</summary>
public sealed class LevelEditorPreparationState(
    ZoStatesManager statesManager, GameplayNetworkManager gameplayNetworkManager, ZelmoraInputManager inputManager, ProfileManager profileManager,
    TimeBridge timeBridge, Team team, ExitMatchController exitMatchController)
    : LocalPreparationState(statesManager, gameplayNetworkManager, inputManager, profileManager, timeBridge, team)
{
    protected override bool ShouldCountdown => true;

    /// <summary>
    /// The cast holds only while the level editor's own handler is installed as Players; with
    /// another one it throws.
    /// </summary>
    private static LevelEditorPlayerRoundStateHandler Sides => (LevelEditorPlayerRoundStateHandler)Players;

    protected override void OnExitButtonPressed() => exitMatchController.TriggerExitConfirmationPopup(
        () => StatesManager.TransitionTo<LevelEditorMatchFinishState>(), GenericPopupDataLoader.Instance.ExitEditorPopupData);

    /// <summary>
    /// The opponent's hand is edited here too, so its updates go to the same handler.
    /// DeRegisterEventsCustom must take off exactly this handler, or it would outlive the state.
    /// </summary>
    protected override void RegisterEventsCustom() => Sides.OpponentPlayerRoundState.OnHandUpdate += OnUserHandUpdated;

    protected override void DeRegisterEventsCustom() => Sides.OpponentPlayerRoundState.OnHandUpdate -= OnUserHandUpdated;

    protected override Task OnStateEnterCustom()
    {
        StatEffects.StopDimStatsForAllFootballers([]);
        EnergyManager.Instance!.PlayerEnergyHandler.AddNewRoundEnergy();
        Sides.LocalPlayerRoundState.SetNewHand();
        Sides.OpponentPlayerRoundState.SetNewHand();
        OpenHalf();
        return Task.CompletedTask;
    }

    protected override void OnStateExitCustom()
    {
        // The nodes may already be gone when the state is left, and then there is nothing to dim
        // or disable.
        if (Nodes is not { } nodes) return;
        StatEffects.DimStatsForAllFootballers([]);
        nodes.DisableAllNodes();
    }

    protected override void OnRoundEventsReceivedCustom() => StatesManager.TransitionTo<LevelEditorRoundResultState>();

    /// <summary>
    /// Keeps what the base class describes and replaces only the two callbacks.
    /// </summary>
    protected override PreparationPhaseWindowData DescribeRound() => base.DescribeRound() with { ExitGameCallback = RequestToExit, SwitchCallback = OnSwitchPressed };

    private void OnSwitchPressed()
    {
        // The round has been sent.
        if (Players.LocalPlayerRoundState.IsReady || !PreparationPhaseWindow.Exists()) return;
        // The swap comes first: the ready button, energy, re-roll and half below are brought up to
        // date for the side that is now being edited.
        Sides.SwitchPlayerInfos();
        PreparationPhaseWindow.SetHand();
        PreparationPhaseWindow.ButtonController.UpdateReadyButton();
        PreparationPhaseWindow.UpdateEnergy(Players.LocalPlayerRoundState);
        ReRollManager.Instance!.UpdateReRollState();
        PreparationPhaseWindow.UpdateReRoll(Players.LocalPlayerRoundState);
        OpenHalf();
    }

    private static void OpenHalf()
    {
        // The two calls get opposite values, so the halves are never both open. If the actual
        // local player is being edited, they are (true, true) and (false, false); after a switch,
        // (true, false) and (false, true).
        var isLocalHalf = Players.LocalPlayerRoundState.IsActualLocalPlayer;
        Nodes!.UpdateNodes(true, isLocalHalf);
        Nodes.UpdateNodes(false, !isLocalHalf);
    }
}
