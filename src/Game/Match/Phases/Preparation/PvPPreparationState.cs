/*
 * Prepares a round of an online match. Energy and hand come from the last round start received,
 * the opponent's footballers turn into silhouettes, and each gesture is sent to the server as a
 * request. The state ends with the round's result or with the end of the game, and either may have
 * arrived before the state was entered, so registering also looks at what is stored. Readiness of
 * both players is followed from entering until leaving.
 */
using Engine;
using Foundation.Core;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Accounts;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Server;
using Rules.Matches;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Phases;

/// <summary>The server deals the hand and judges each gesture. The opponent's new line-up shows only when the round begins.</summary>
public sealed class PvPPreparationState(
    ZoStatesManager statesManager, GameplayNetworkManager gameplayNetworkManager, ZelmoraInputManager inputManager, ProfileManager profileManager,
    TimeBridge timeBridge, Team team, ExitMatchController exitMatchController, IMatchExits exits)
    : PreparationState(statesManager, gameplayNetworkManager, inputManager, profileManager, timeBridge, team)
{
    protected override bool ShouldCountdown => true;

    /// <summary>
    /// Whole seconds since the round start arrived, less the pitch delay and never below 0. If the
    /// delay were 3, a message 5.8 seconds old would give 5 - 3 = 2. A clock set back gives 0.
    /// </summary>
    protected override int SecondsLost => Math.Max(0, (int)(Time.UtcNow - GameplayNetworkManager.RoundStartResponseHandler.Received).TotalSeconds - Tuning.PitchDelay);

    /// <summary>
    /// The cast fails if the network manager holds another kind of ready handler, so this state
    /// needs the online one.
    /// </summary>
    private PvPReadyResponseHandler Readiness => (PvPReadyResponseHandler)GameplayNetworkManager.ReadyResponseHandler;

    /// <summary>Without the window the player could neither play nor leave.</summary>
    public override async Task OnStateEnter()
    {
        try
        {
            await base.OnStateEnter();
            // OnOpponentReady ignores news that comes before the window is open, so the question
            // is asked again here.
            if (Readiness.IsOpponentReady) OnOpponentReady();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Cancellation is not caught and goes on to the caller. Any other failure, such as a
            // missing round start or window, ends in the popup.
            Log.Exception(e, "preparing a round");
            GenericPopupUtils.EnterGenericErrorPopup(exits.ToLogin, this).Forget();
        }
    }

    protected override void OnExitButtonPressed() => exitMatchController.TriggerExitConfirmationPopup(GameplayNetworkManager.QuitRoomRequestHandler.SendRequest);

    /// <summary>
    /// Nothing is moved here: only the footballer's id and the two node indices go out.
    /// </summary>
    protected override void SwapInputHandlerOnSwapRequest(SwapEventArgs swap) =>
        GameplayNetworkManager.MoveFootballerRequestHandler.SendMoveFootballerRequest(swap.Avatar.Footballer.Id, swap.FromNode.Index, swap.TargetNode.Index);

    /// <summary>
    /// The node must hold a footballer, or reading its avatar fails.
    /// </summary>
    protected override void SellInputHandlerOnSellRequest(Node node) =>
        GameplayNetworkManager.SellFootballerRequestHandler.SendSellFootballerRequest(node.AvatarInNode!.Footballer.Id, node.Index);

    protected override void PlacementInputHandlerOnPlacementRequest(PlacementEventArgs placement) =>
        GameplayNetworkManager.PlaceFootballerRequestHandler.SendPlaceFootballerRequest(placement.FootballerCardView, placement.TargetNode.Index);

    /// <summary>A merge is a placement onto the same footballer.</summary>
    protected override void MergeInputHandlerOnMergeRequest(MergeEventArgs merge) =>
        GameplayNetworkManager.PlaceFootballerRequestHandler.SendPlaceFootballerRequest(merge.FootballerCardView, merge.TargetNode.Index);

    protected override void RegisterEventsCustom()
    {
        // The end of the game goes before a stored result, and only one of them is acted on. The
        // result counts only if it belongs to this round: in round 3, a LastPlayedRound of 2 is
        // passed over.
        var finish = GameplayNetworkManager.GameFinishedResponseHandler;
        finish.OnGameFinishReceived += OnGameFinished;
        // What came before is acted on, too.
        if (finish.LastReceivedGameFinishedEvent is { } finished) OnGameFinished(finished);
        else if (GameplayNetworkManager.RoundResultResponseHandler.LastPlayedRound == CurrentRoundNumber)
        {
            // Must come before the transition, because leaving the state places the opponent's
            // nodes and then resets Readiness.
            Readiness.TakeOpponentsLineUp();
            OnRoundEventsReceived();
        }
    }

    protected override void DeRegisterEventsCustom() => GameplayNetworkManager.GameFinishedResponseHandler.OnGameFinishReceived -= OnGameFinished;

    protected override Task OnStateEnterCustom()
    {
        StatEffects.StopDimStatsForAllFootballers([]);
        var round = GameplayNetworkManager.RoundStartResponseHandler.LastReceivedRoundStartedEvent
            ?? throw new InvalidOperationException("No round has begun that could be prepared.");
        EnergyManager.Instance!.PlayerEnergyHandler.SetEnergy((int)round.Energy);
        Players.LocalPlayerRoundState.SetNewHand(round.DrawnHand.ConvertUIntToInt());
        ConvertOpponentsToSilhouette();
        // Subscribed here and not in RegisterEventsCustom, so these two outlast DeRegisterEvents
        // and go only when the state is left.
        Readiness.OnOpponentReady += OnOpponentReady;
        Readiness.OnLocalReady += OnLocalReady;
        Nodes!.UpdateNodes(true, true);
        return Task.CompletedTask;
    }

    protected override void OnStateExitCustom()
    {
        // Once the stadium is gone there is no pitch to restore, but the readiness below must
        // still be cleared.
        if (Nodes is { } nodes)
        {
            // Comes before the silhouettes are undone: that step looks up the occupied nodes
            // afresh and so covers the newly placed footballers too.
            FieldManager.Instance?.PlaceOpponentNodes();
            StatEffects.DimStatsForAllFootballers([]);
            ConvertOpponentsToOpaque();
            nodes.DisableAllNodes();
        }
        Readiness.OnOpponentReady -= OnOpponentReady;
        Readiness.OnLocalReady -= OnLocalReady;
        Readiness.Reset();
    }

    protected override void OnRoundEventsReceivedCustom() => StatesManager.TransitionTo<PvPRoundResultState>();

    /// <summary>
    /// Passes RequestToExit rather than the popup itself, so the check that the state is in charge
    /// still applies.
    /// </summary>
    protected override PreparationPhaseWindowData DescribeRound() => base.DescribeRound() with { ExitGameCallback = RequestToExit };

    /// <summary>The server says it again with the line-up, when the preparation ends.</summary>
    private void OnOpponentReady()
    {
        if (!PreparationPhaseWindow.Exists() || PreparationPhaseWindow.IsOpponentReady) return;
        AudioEvents.playerreadyevent.Trigger(1, 0);
        PreparationPhaseWindow.OnOpponentReady();
    }

    private void OnLocalReady()
    {
        if (PreparationPhaseWindow.Exists()) PreparationPhaseWindow.OnLocalReady();
    }

    private void OnGameFinished(GameFinished finished)
    {
        // IsRoundNext is left alone here, so unless a result has set it the window closes without
        // waiting for that of a round.
        DisableInputs();
        StatesManager.TransitionTo<PvPMatchFinishState>();
    }

    private static void ConvertOpponentsToSilhouette() => ConvertOpponents(true);

    private static void ConvertOpponentsToOpaque() => ConvertOpponents(false);

    private static void ConvertOpponents(bool toSilhouette)
    {
        var nodes = Nodes!.GetAllNodesWithFootballers(true, [typeof(GoalKeeperNode)]);
        foreach (var node in nodes)
        {
            if (toSilhouette) node.AvatarInNode!.SilhouetteApplier.ConvertToSilhouette();
            else node.AvatarInNode!.SilhouetteApplier.ConvertToOpaque();
        }
        // The renderer feature is switched along with the avatars; when no node was found it stays
        // as it is.
        if (nodes.Length > 0) UniversalRendererManager.Instance.SetRendererFeatureActive<SilhouetteFeature>(toSilhouette);
    }
}
