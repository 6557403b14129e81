/*
 * Runs a match whose rounds and outcome come from a server. Start loads the match scene, the deck
 * and the stadium in that order, then listens to the server's round and cancellation events and
 * hands over to the preparation or finish state. Exit cancels that loading and tears everything
 * down in the background. The two tasks, starting and exiting, wait for each other, so the loading
 * of one match and the clearing of the one before do not overlap. The tier found while loading
 * supplies the stadium, its formation and the number of rounds.
 */
using Engine;
using Foundation.Analytics;
using Foundation.Config;
using Foundation.Core;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Phases;
using Game.Match.Server;
using Game.Progression;
using Rigward;
using Rules.Tables;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Modes;

/// <param name="EnterRoomResponse">Tells which of the two players is the local one.</param>
public sealed record PvPGameplayData(EnterRoomResponse EnterRoomResponse) : IGameplayData;

/// <summary>A match on a server, against a player or a bot: the server announces each round and the end.</summary>
public sealed class PvPGameplay(
    ZoStatesManager statesManager, ZelmoraInputManager inputManager, ZelmoraGameServer gameServer, GameplayNetworkManager gameplayNetworkManager,
    DeckManager deckManager, TrophyRoadManager trophyRoadManager, MatchTracker matchTracker, Team team, PVPKickoffHandler kickoffHandler) : IGameplay
{
    /// <summary>
    /// Null until LoadStadium has found the tier. ExitAsync reads it to learn whether a stadium has
    /// to be unloaded.
    /// </summary>
    private TierInfoEntity? tierInfoEntity;
    private Task starting = Task.CompletedTask, exiting = Task.CompletedTask;
    private CancellationTokenSource visit = new();

    public int CurrentRoundNumber { get; private set; }

    public Task Start(IGameplayData? gameplayData)
    {
        // Each start gets its own token source, so that cancelling one visit leaves the next
        // untouched.
        visit = new CancellationTokenSource();
        return starting = StartAsync((PvPGameplayData?)gameplayData, visit.Token);
    }

    public void Exit(ExitReason exitReason)
    {
        visit.Cancel();
        // ExitAsync runs up to its first await at once and so picks up the current starting task,
        // before a later Start can replace it. Otherwise the two could wait for each other
        // forever.
        exiting = ExitAsync();
        exiting.Forget();
    }

    public void Restart() { }

    /// <summary>
    /// 0 until the tier is known.
    /// </summary>
    public int GetNumberOfRounds() => tierInfoEntity?.NumberOfRounds ?? 0;

    public MatchResultType GetMatchResultType()
    {
        // Without a finish event, or with one that names no winner, the match counts as a draw. A
        // cancelled match that never finished ends up here too.
        if (gameplayNetworkManager.GameFinishedResponseHandler.LastReceivedGameFinishedEvent?.Winner is not { } winner) return MatchResultType.Draw;
        return winner.WinnerPlayerId == team.LocalTeam ? MatchResultType.Win : MatchResultType.Lose;
    }

    /// <param name="gameplayData">The server's welcome.</param>
    /// <param name="left">Cancelled when the match is left before it has begun.</param>
    private async Task StartAsync(PvPGameplayData? gameplayData, CancellationToken left)
    {
        // The last match may still be clearing the pitch.
        await Task.WhenAny(exiting);
        // Has to stay behind the wait above, because the previous ExitAsync still needs the old
        // tier to unload its stadium.
        tierInfoEntity = null;
        if (InputManager.Instance is { } input) input.InputEnabled = true;
        MatchAnalytics.StartTracking();
        matchTracker.MatchStart();
        SetTeam(gameplayData);
        inputManager.InitHandlers();

        await Load(nameof(Scenes.MatchScene), left);
        // Holds until the server names a round, which FollowServer or OnRoundStarted then takes
        // over.
        CurrentRoundNumber = 1;
        var playerRoundState = PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState;
        var deck = (await deckManager.GetDeckAsync(0)).Deck ?? throw new InvalidOperationException("There is no deck to play with.");
        playerRoundState.SetDeck(deck.GetFootballersCards());
        await LoadStadium(left);
        FieldManager.Instance!.Init();
        ((IGameplay)this).PlaceGoalKeeper(false, playerRoundState);
        FollowServer();
    }

    private async Task LoadStadium(CancellationToken left)
    {
        var trophyRoad = await trophyRoadManager.GetTrophyRoadStateAsync(new CancellationTokenSource());
        // The tier is stored before its stadium loads, so an exit during loading knows which scene
        // to unload. An unknown tier throws and leaves the field null.
        tierInfoEntity = ConfigurationService.Get<TierInfo>().GetValueOrDefault(trophyRoad?.CurrentTier ?? "")
            ?? throw new InvalidOperationException($"There is no stadium for tier \"{trophyRoad?.CurrentTier}\".");
        await Load(tierInfoEntity.StadiumSceneName, left);
        StadiumManager.Instance.Stadium!.NodeController.InstantiateNodes(tierInfoEntity.FormationId);
    }

    private static async Task Load(string scene, CancellationToken left)
    {
        await ZoSceneManager.Instance.LoadScene(scene);
        // The load itself takes no token, so it runs to its end and only then stops the start.
        // ExitAsync waits for that and unloads the scene afterwards.
        left.ThrowIfCancellationRequested();
    }

    private void SetTeam(PvPGameplayData? gameplayData)
    {
        // Without a welcome the local player is player one. With PlayerId 2, the local team is 2
        // and the opponent 1.
        var localTeam = (int?)gameplayData?.EnterRoomResponse.PlayerId ?? Team.PlayerOneId;
        team.SetTeams(localTeam, Team.GetOpponentTeamIdOf(localTeam));
    }

    /// <summary>What came while the match loaded counts as just received.</summary>
    private void FollowServer()
    {
        // Subscribing comes before the look at what was received earlier, so that no event falls
        // between the two.
        gameplayNetworkManager.RoundStartResponseHandler.OnRoundStartReceived += OnRoundStarted;
        gameplayNetworkManager.GameCancelledResponseHandler.OnGameCancelledReceived += OnGameCancelledReceived;
        // A match that was cancelled or finished during loading goes straight to its end, even if
        // a round was announced as well.
        if (gameplayNetworkManager.GameCancelledResponseHandler.IsGameCancelled || gameplayNetworkManager.GameFinishedResponseHandler.IsGameFinishEventReceived)
            statesManager.TransitionTo<PvPMatchFinishState>();
        else if (gameplayNetworkManager.RoundStartResponseHandler.LastReceivedRoundStartedEvent is { } round)
        {
            CurrentRoundNumber = (int)round.Round;
            StartKickOffForFirstRound();
        }
    }

    private void StartKickOffForFirstRound() => statesManager.TransitionTo<PvPPreparationState>(state =>
    {
        // Only the opponent's id makes this false. The 0 that the handler returns when no round is
        // known counts as a start by the local player.
        MatchAnalytics.Token.StartedMatch = kickoffHandler.GetKickoffPlayer() != team.OpponentTeam;
        state.Initialize(kickoffHandler);
    });

    /// <summary>Later rounds are reached from the result of the last one.</summary>
    private void OnRoundStarted(RoundStarted round)
    {
        CurrentRoundNumber = (int)round.Round;
        if (round.Round == 1) StartKickOffForFirstRound();
    }

    private void OnGameCancelledReceived(GameCancelled cancelled) => statesManager.TransitionTo<PvPMatchFinishState>();

    private async Task ExitAsync()
    {
        AudioManager.Instance.StopAll(AudioSourcePoolType.SoundEffect);
        // Who starts a match hears of its failure; here only its end counts.
        await Task.WhenAny(starting);
        gameServer.CloseConnection();
        // Removing a handler that was never added does nothing, so this also holds for a match
        // that was left before FollowServer ran.
        gameplayNetworkManager.RoundStartResponseHandler.OnRoundStartReceived -= OnRoundStarted;
        gameplayNetworkManager.GameCancelledResponseHandler.OnGameCancelledReceived -= OnGameCancelledReceived;
        gameplayNetworkManager.Dispose();
        PuppetsMaster.Instance?.Reset();
        if (tierInfoEntity is not null) await ZoSceneManager.Instance.UnloadScene(tierInfoEntity.StadiumSceneName);
        await ZoSceneManager.Instance.UnloadScene(nameof(Scenes.MatchScene));
        matchTracker.MatchEnd(tierInfoEntity?.Id);
    }
}
