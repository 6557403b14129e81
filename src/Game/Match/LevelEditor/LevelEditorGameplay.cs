/*
 * Runs the level editor's match from the download of the sheets to the clearing of the pitch.
 * Start loads sheets, decks and the editor's scene and opens the choice of stadiums; choosing one
 * loads it, makes the nodes, places the keepers and enters the first preparation.
 * RoundEventsHandled then leads to the next preparation or to the finish. Starting and exiting are
 * tasks that wait for each other, and the token of the visit stops a start that has been left. Try
 * turns a failure into a popup and the way to the menu.
 */
using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Net;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Server;
using Rigward;

namespace Game.Match.LevelEditor;

/// <summary>A match in which a designer plays both sides, with the numbers of his sheets. A server plays single rounds; all else is decided here.</summary>
public sealed class LevelEditorGameplay(
    ZoStatesManager statesManager, ZelmoraInputManager inputManager, DeckManager deckManager, GameplayNetworkManager gameplayNetworkManager, DravikComm dravikComm,
    LevelEditorKickoffHandler kickoff, LevelEditorGameplayConfigManager levelEditorGameplayConfigManager, FootballerUnlockManager footballerUnlockManager,
    FootballerUpgradeManager footballerUpgradeManager, Team team, IMatchExits exits) : IGameplay
{
    /// <summary>
    /// StartAsync waits for exiting and ExitAsync for starting, so nothing is cleared while it is
    /// still being built.
    /// </summary>
    private Task starting = Task.CompletedTask, exiting = Task.CompletedTask;
    private CancellationTokenSource visit = new();
    private MainMenuDeckSubState? deckScreen;

    /// <summary>Null until one was chosen.</summary>
    private Scenes? selectedStadiumScene;

    public int CurrentRoundNumber { get; set; }

    /// <summary>The first preparation follows: the match has an end of its own.</summary>
    public bool HasMatchBegun { get; private set; }

    private static LevelEditorPlayerRoundStateHandler Players => (LevelEditorPlayerRoundStateHandler)PlayerRoundStateManager.Instance!.PlayerRoundStateHandler;

    public Task Start(IGameplayData? gameplayData)
    {
        // Exit has cancelled the old source for good, so each visit needs a new one.
        visit = new CancellationTokenSource();
        return starting = Try(StartAsync(visit.Token));
    }

    public void Exit(ExitReason exitReason)
    {
        // Cancelled first, because ExitAsync waits for the start, which ends early only where it
        // checks this token.
        visit.Cancel();
        exiting = ExitAsync();
        exiting.Forget();
    }

    /// <summary>The way there ends this match first.</summary>
    public void Restart() => statesManager.TransitionTo<LevelEditorState>();

    public int GetNumberOfRounds() => StadiumManager.Instance.GetTierInfoEntityFromStadiumSceneName($"{selectedStadiumScene}")?.NumberOfRounds ?? -1;

    /// <summary>
    /// Without a ScoreManager neither pattern matches, so the result is a draw.
    /// </summary>
    public MatchResultType GetMatchResultType() => ScoreManager.Instance switch
    {
        { IsLocalWinning: true } => MatchResultType.Win,
        { IsOpponentWinning: true } => MatchResultType.Lose,
        _ => MatchResultType.Draw,
    };

    public void RoundEventsHandled()
    {
        // Asked before the number goes up, so the round just played is still the current one. The
        // cast is needed because the method has its body in the interface.
        if (((IGameplay)this).IsMatchSupposedToEnd(ScoreManager.Instance!.LocalScore, ScoreManager.Instance.OpponentScore))
        {
            statesManager.TransitionTo<LevelEditorMatchFinishState>();
            return;
        }
        CurrentRoundNumber++;
        kickoff.ChoosePlayerKickoff();
        EnterPreparation();
    }

    /// <summary>From the deck to the stadiums, and from there to the menu.</summary>
    public void GoBack()
    {
        // An open deck is closed first; only a later call can lead to the menu.
        if (deckScreen is not null) CloseDeck();
        else if (selectedStadiumScene is null && GameUIManager.Instance.IsUIOpen(typeof(LevelEditorStadiumSelectionWindow))) exits.ToMainMenu();
    }

    private async Task StartAsync(CancellationToken left)
    {
        (selectedStadiumScene, HasMatchBegun) = (null, false);
        // The last match may still be clearing the pitch.
        await exiting;
        if (InputManager.Instance is { } input) input.InputEnabled = true;
        // The overrider and the round handler below need the configuration that this leaves in the
        // manager, and a faulty sheet ends the start before a scene is loaded.
        await levelEditorGameplayConfigManager.DownloadAndApplyConfigAsync();
        left.ThrowIfCancellationRequested();
        LevelEditorLocalConfigOverrider.Override(levelEditorGameplayConfigManager.LevelEditorGameplayConfig!);
        team.SetTeams(Team.PlayerOneId, Team.PlayerTwoId);
        gameplayNetworkManager.LoadLevelEditorHandlers(
            new LevelEditorRoundEvaluationRequestHandler(kickoff, levelEditorGameplayConfigManager), new LevelEditorRoundEvaluationResponseHandler(dravikComm));
        inputManager.InitHandlers();
        await ZoSceneManager.Instance.LoadScene(nameof(Scenes.LevelEditorScene));
        await OverrideDeckForLevelEditor();
        left.ThrowIfCancellationRequested();
        CurrentRoundNumber = 1;
        var data = new LevelEditorStadiumSelectionWindowData(StadiumSelected, OnDeckSelected, GoBack);
        await GameUIManager.Instance.EnterAsyncWithParameters<LevelEditorStadiumSelectionWindow>(window => window.SetupAsync(data));
        await exits.HideLoadingAsync();
    }

    /// <summary>The other side needs a whole deck, too.</summary>
    private async Task OverrideDeckForLevelEditor()
    {
        // A full deck 1 is kept; otherwise it gets the footballers and the keeper of deck 0, the
        // player's own.
        if ((await GetDeckAsync(1)).IsDeckFull()) return;
        var own = await GetDeckAsync(0);
        deckManager.OverrideDeck(1, [.. own.GetFootballers()], own.GetGoalKeeper());
    }

    private async Task<Rules.Footballers.Deck> GetDeckAsync(int deck) =>
        (await deckManager.GetDeckAsync(deck)).Deck ?? throw new InvalidOperationException($"There is no deck {deck} to play with.");

    private void StadiumSelected(Scenes scene)
    {
        // One stadium for each visit: a second press, or one while a deck is open, does nothing.
        if (selectedStadiumScene is not null || deckScreen is not null) return;
        selectedStadiumScene = scene;
        // The running start is handed over before the field is replaced, so the new task waits for
        // the old one and ExitAsync need wait only for the latest.
        starting = Try(EnterStadiumAsync($"{scene}", starting, visit.Token));
    }

    private async Task EnterStadiumAsync(string scene, Task opening, CancellationToken left)
    {
        await opening;
        await exits.ShowLoadingAsync();
        await GameUIManager.Instance.ExitAsync<LevelEditorStadiumSelectionWindow>();
        // Read only now, since the decks could be changed until a stadium was chosen.
        Players.LocalPlayerRoundState.SetDeck((await GetDeckAsync(0)).GetFootballersCards());
        Players.OpponentPlayerRoundState.SetDeck((await GetDeckAsync(1)).GetFootballersCards());
        await ZoSceneManager.Instance.LoadScene(scene);
        left.ThrowIfCancellationRequested();
        var tier = StadiumManager.Instance.GetTierInfoEntityFromStadiumSceneName(scene) ?? throw new InvalidOperationException($"No tier is played in \"{scene}\".");
        // The scene has to be loaded by now, as Stadium registers itself when it is created. The
        // nodes come before the keepers, who stand on them.
        StadiumManager.Instance.Stadium!.NodeController.InstantiateNodes(tier.FormationId);
        FieldManager.Instance!.Init();
        ((IGameplay)this).PlaceGoalKeeper(false, Players.LocalPlayerRoundState);
        ((IGameplay)this).PlaceGoalKeeper(true, Players.OpponentPlayerRoundState);
        HasMatchBegun = true;
        EnterPreparation();
        await exits.HideLoadingAsync();
    }

    private void EnterPreparation() => statesManager.TransitionTo<LevelEditorPreparationState>(state => state.Initialize(kickoff));

    private void OnDeckSelected(int deckId)
    {
        // No second deck screen, and none once a stadium is chosen, so the decks read on entering
        // it are not edited behind its back.
        if (deckScreen is not null || selectedStadiumScene is not null) return;
        deckScreen = new MainMenuDeckSubState(null, deckManager, footballerUnlockManager, footballerUpgradeManager);
        deckScreen.Initialize(deckId, -1, new LevelEditorDeckSubStateEnterUIDelegate(CloseDeck, deckId == 0 ? "editor_own_deck" : "editor_opponent_deck"));
        deckScreen.OnStateEnter().Forget();
    }

    private void CloseDeck()
    {
        deckScreen?.OnStateExit().Forget();
        deckScreen = null;
    }

    /// <summary>Without a match there is nothing to stay for.</summary>
    private async Task Try(Task step)
    {
        // The step's failures are handled here, so whoever awaits starting needs no catch. Leaving
        // ends it silently; a cancellation without leaving, such as a timeout, falls to the
        // general case.
        try
        {
            await step;
        }
        catch (OperationCanceledException) when (visit.IsCancellationRequested)
        {
            // He has left already.
        }
        catch (Exception e)
        {
            Log.Exception(e, "starting the level editor");
            // What is wrong with a sheet is for him who changes it.
            var mistake = e is FormatException or IOException ? GenericPopupData.CreateQuestion("@editor", e.Message, "@ok", "", "pictures/icons#i-warning") : null;
            GenericPopupUtils.EnterGenericErrorPopup(data: mistake).Forget();
            exits.ToMainMenu();
        }
    }

    private async Task ExitAsync()
    {
        AudioManager.Instance.StopAll(AudioSourcePoolType.SoundEffect);
        // From here on no step of the start is running, so what it made can be taken down.
        await starting;
        CloseDeck();
        GameUIManager.Instance.ExitAsync<LevelEditorStadiumSelectionWindow>().Forget();
        gameplayNetworkManager.Dispose();
        PuppetsMaster.Instance?.Reset();
        // Neither the designer's numbers nor the other side's deck are for real matches.
        ConfigurationService.ClearEntireCache();
        deckManager.Clear();
        // Null when he left before choosing a stadium; then only the editor's scene is unloaded.
        if (selectedStadiumScene is { } stadium) await ZoSceneManager.Instance.UnloadScene($"{stadium}");
        await ZoSceneManager.Instance.UnloadScene(nameof(Scenes.LevelEditorScene));
    }
}
