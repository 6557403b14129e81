/*
 * Lets a test speak for the match server. Each Send stores its message before it raises the event,
 * so a handler that looks at the Last properties finds the new values. Connect puts this one
 * object into four slots of the network manager, and the client's word that a round has been shown
 * comes back as a count. StageGameplay answers from the rules' own match, and StageStates creates
 * only the state that shows rounds.
 */
using Engine;
using Engine.Container;
using Foundation.Core;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Match.Server;
using Zelmora.Gameplay.UserProto;
using PlayedMatch = Rules.Matches.Match;

namespace Shared;

/// <summary>Stands in for the connection to a match server, as far as the showing of rounds needs one.</summary>
public sealed class StageServer : IRoundEvaluationResponseHandler, IRoundStartResponseHandler, IGameFinishedResponseHandler, IRoundAnimationFinishedRequestHandler
{
    public event Action? OnRoundEventsReceived;
    public event Action<RoundStarted>? OnRoundStartReceived;
    public event Action<GameFinished>? OnGameFinishReceived;

    public RoundEvent[]? LastReceivedRoundEvents { get; set; }
    public ServerScoreboard? LastReceivedScoreboard { get; private set; }
    /// <summary>
    /// Starts at 0 and not null, because adding one to null would leave it null in Send.
    /// </summary>
    public int? LastPlayedRound { get; private set; } = 0;
    public RoundStarted? LastReceivedRoundStartedEvent { get; private set; }
    public bool IsRoundStartEventReceived => LastReceivedRoundStartedEvent is not null;
    /// <summary>
    /// The engine's time at the moment of reading; no time of arrival is stored.
    /// </summary>
    public DateTime Received => Time.UtcNow;
    public GameFinished? LastReceivedGameFinishedEvent { get; private set; }
    public bool IsGameFinishEventReceived => LastReceivedGameFinishedEvent is not null;

    /// <summary>How often the client has said that it is done with a round.</summary>
    public int FinishedAnimations { get; private set; }

    public void Connect(GameplayNetworkManager slots)
    {
        (slots.RoundResultResponseHandler, slots.RoundStartResponseHandler, slots.GameFinishedResponseHandler, slots.RoundAnimationFinishedRequestHandler) = (this, this, this, this);
        // Quitting gets the game's own handler, with a game server made just for it, apart from
        // the one in MatchStage's container.
        slots.QuitRoomRequestHandler = new QuitRoomRequestHandler(new ZelmoraGameServer());
    }

    public void Send(RoundResult result)
    {
        LastPlayedRound++;
        LastReceivedRoundEvents = [.. result.Events];
        // Player1 is taken as the local side: a score of 2 to 1 gives LocalPlayer 2 and Opponent
        // 1.
        LastReceivedScoreboard = new ServerScoreboard { LocalPlayer = (int)result.Scoreboard.Player1, Opponent = (int)result.Scoreboard.Player2 };
        OnRoundEventsReceived?.Invoke();
    }

    public void Send(RoundStarted started)
    {
        LastReceivedRoundStartedEvent = started;
        OnRoundStartReceived?.Invoke(started);
    }

    public void Send(GameFinished finished)
    {
        LastReceivedGameFinishedEvent = finished;
        OnGameFinishReceived?.Invoke(finished);
    }

    public void SendRoundAnimationFinished() => FinishedAnimations++;

    public void Dispose() { }
}

/// <summary>The rules of a match against another player, without one.</summary>
public sealed class StageGameplay(PlayedMatch match) : IGameplay
{
    public int CurrentRoundNumber => match.Round;

    /// <summary>
    /// Done at once and without a look at its argument, so the null that MatchStage passes will do.
    /// </summary>
    public Task Start(IGameplayData? gameplayData) => Task.CompletedTask;

    public void Exit(ExitReason exitReason) { }

    public void Restart() { }

    public int GetNumberOfRounds() => match.Tier.NumberOfRounds;

    /// <summary>
    /// Does not follow the score: at 3 to 0 it is a draw as well.
    /// </summary>
    public MatchResultType GetMatchResultType() => MatchResultType.Draw;
}

/// <summary>The states before and after a round do nothing.</summary>
public sealed class StageStates(DiContainer container) : IZoStatesInstantiator
{
    public static ZoStatesManagerSetup Setup
    {
        get
        {
            var setup = new ZoStatesManagerSetup();
            // Discarded after exit, so each round asks Instantiate again and gets a fresh state
            // with nothing left over from the last.
            setup.RegisterState<PvPRoundResultState>(cachingMode: ZoStatesCachingMode.DiscardInstanceAfterExit);
            setup.RegisterState<PvPPreparationState>(cachingMode: ZoStatesCachingMode.DiscardInstanceAfterExit);
            setup.RegisterState<PvPMatchFinishState>(cachingMode: ZoStatesCachingMode.DiscardInstanceAfterExit);
            return setup;
        }
    }

    /// <summary>What was asked for, in order.</summary>
    public List<Type> Asked { get; } = [];

    public ZoState? Instantiate(Type stateType)
    {
        // Noted before the choice, so states that get no instance are listed too.
        // MatchStage.LeaveRound counts on the null for the preparation: it waits until no state is
        // active.
        Asked.Add(stateType);
        return stateType == typeof(PvPRoundResultState) ? container.Instantiate<PvPRoundResultState>() : null;
    }
}
