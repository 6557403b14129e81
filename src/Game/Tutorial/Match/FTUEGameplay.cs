/*
 * Runs a tutorial match on the client alone. Start and Exit each keep their task in a field, and
 * each side waits for the other's last task before it touches the scenes, so loading and unloading
 * never overlap. StartAsync installs the tutorial's profiles and handlers, loads the scenes, deals
 * both decks and places the local keeper. After that nothing here advances the match: a shown
 * round ends in RoundEventsHandled, which parks the state machine in FTUEPauseState until
 * something else moves it.
 */
using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Accounts;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Server;
using Rigward;
using Rules.Tables;

namespace Game.Tutorial;

/// <summary>A match against the coach, without a server. It only sets the stage: the steps of the tutorial lead through the rounds.</summary>
public sealed class FTUEGameplay(
    ZoStatesManager statesManager, ZelmoraInputManager inputManager, GameplayNetworkManager gameplayNetworkManager, DeckManager deckManager,
    ProfileManager profileManager, Team team, IMatchExits exits) : IGameplay
{
    /// <summary>
    /// Both begin completed, so a first Start, or an Exit without a Start, has nothing to wait for.
    /// </summary>
    private Task starting = Task.CompletedTask, exiting = Task.CompletedTask;

    public int CurrentRoundNumber { get; private set; }

    /// <summary>
    /// Looked up at each use: the first row decides the stadium that is loaded and also the one
    /// that is unloaded.
    /// </summary>
    private static TierInfoEntity Tier => ConfigurationService.Get<TierInfo>().Values.First();

    public Task Start(IGameplayData? gameplayData) => starting = StartAsync();

    public void Exit(ExitReason exitReason)
    {
        // Only a lost connection cancels the tutorial here; with other reasons it is left as it
        // is.
        if (exitReason == ExitReason.Disconnected) TutorialManager.Instance.CancelTutorial();
        exiting = ExitAsync();
        exiting.Forget();
    }

    public void Restart() { }

    /// <summary>The steps end the match.</summary>
    public bool IsMatchSupposedToEnd(int localScore, int opponentScore) => false;

    public int GetNumberOfRounds() => 3;

    /// <summary>
    /// Independent of the score; FTUEMatchFinishState hands it to the end window.
    /// </summary>
    public MatchResultType GetMatchResultType() => MatchResultType.Win;

    public void SetCurrentRoundNumber(int roundNumber) => CurrentRoundNumber = roundNumber;

    public void RoundEventsHandled() => statesManager.TransitionTo<FTUEPauseState>();

    private async Task StartAsync()
    {
        // The last match may still be clearing the pitch.
        await Task.WhenAny(exiting);
        if (InputManager.Instance is { } input) input.InputEnabled = true;
        team.SetTeams(Team.PlayerOneId, Team.PlayerTwoId);
        profileManager.SetFTUEProfileProvider();
        gameplayNetworkManager.LoadFTUEHandlers();
        inputManager.InitHandlers();

        await ZoSceneManager.Instance.LoadScene(nameof(Scenes.FTUEScene));
        await ZoSceneManager.Instance.LoadScene(Tier.StadiumSceneName);
        StadiumManager.Instance.Stadium!.NodeController.InstantiateNodes(Tier.FormationId);
        // The cast holds only with the tutorial's own handler in place, hence LoadFTUEHandlers
        // earlier on.
        var players = (FTUEPlayerRoundStateHandler)PlayerRoundStateManager.Instance!.PlayerRoundStateHandler;
        await SetDeck(players);
        FieldManager.Instance!.Init();
        ((IGameplay)this).PlaceGoalKeeper(false, players.LocalPlayerRoundState);
        CurrentRoundNumber = 1;
        await exits.HideLoadingAsync();
    }

    private async Task SetDeck(FTUEPlayerRoundStateHandler players)
    {
        players.LocalPlayerRoundState.SetDeck(await GetCardsAsync(0));
        players.OpponentPlayerRoundState.SetDeck(await GetCardsAsync(1));
    }

    /// <summary>
    /// A missing deck throws, which fails the start task before a keeper is placed or the loading
    /// screen is hidden.
    /// </summary>
    private async Task<IEnumerable<Footballer>> GetCardsAsync(int deck) =>
        (await deckManager.GetDeckAsync(deck)).Deck?.GetFootballersCards() ?? throw new InvalidOperationException($"There is no deck {deck} to play with.");

    private async Task ExitAsync()
    {
        AudioManager.Instance.StopAll(AudioSourcePoolType.SoundEffect);
        // Whoever starts a match hears of its failure; here only its end counts.
        await Task.WhenAny(starting);
        // A lost line may have led him away before: then nobody needs to hear of it.
        _ = starting.Exception;
        PuppetsMaster.Instance?.Reset();
        // In reverse order of loading: the stadium goes first, then the scene beneath it.
        await ZoSceneManager.Instance.UnloadScene(Tier.StadiumSceneName);
        await ZoSceneManager.Instance.UnloadScene(nameof(Scenes.FTUEScene));
    }
}
