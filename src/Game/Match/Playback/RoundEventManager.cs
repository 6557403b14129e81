using Engine;
using Engine.Container;
using Foundation.Core;
using Game.Match.Board;
using Game.Match.Server;
using Zelmora.Gameplay.UserProto;
using Kind = Zelmora.Gameplay.UserProto.RoundEvent.EventOneofCase;

namespace Game.Match.Playback;

/// <summary>Shows the round that the server has resolved: it hands each event to the handler of its kind, and lets the director play their steps.</summary>
public sealed class RoundEventManager : SceneSingleton<RoundEventManager>
{
    private readonly Dictionary<Kind, IRoundEventHandler> eventHandlers = [];

    [Inject] private readonly GameplayNetworkManager gameplayNetworkManager = null!;

    private CancellationTokenSource? cancellationTokenSource;
    private StopVisualisationReason stopVisualisationReason;

    /// <summary>The round has been shown, or was cut short.</summary>
    public event Action? OnRoundEventsHandled;

    /// <summary>An event's turn has come on the pitch. Its nodes are those of this client.</summary>
    public event Action<RoundEvent>? OnRoundEventShown;

    /// <summary>The touch that ends a duel.</summary>
    public event Action<ConflictEvent>? OnConflictDecided;

    /// <summary>The handler of the latest event, which may be one of an earlier round.</summary>
    public IRoundEventHandler? CurrentActiveRoundEventHandler { get; private set; }

    private RoundEvent[] LastReceivedRoundEvents => gameplayNetworkManager.RoundResultResponseHandler.LastReceivedRoundEvents ?? [];

    /// <summary>The next duel or pass after the event at this place.</summary>
    public static RoundEvent? TryGetNextConflictEvent(int index, IReadOnlyList<RoundEvent> roundEvents) =>
        roundEvents.Skip(index + 1).FirstOrDefault(static next => next.EventCase is Kind.ConflictEvent or Kind.PassEvent);

    public async Task HandleLastReceivedRoundEvents()
    {
        stopVisualisationReason = StopVisualisationReason.None;
        var playback = cancellationTokenSource = new CancellationTokenSource();
        var cancellation = playback.Token;
        var roundEvents = LastReceivedRoundEvents;
        if (roundEvents.Length > 0)
        {
            for (var i = 0; i < roundEvents.Length; i++) await HandleAsync(roundEvents[i], TryGetNextConflictEvent(i, roundEvents), cancellation);
            await FieldManager.Instance!.AnimateRoundAsync(cancellation).QuietCancel();
        }
        if (stopVisualisationReason != StopVisualisationReason.Disconnected) OnRoundEventsHandled.RaiseGuarded(this);
    }

    public void StopVisualisation(StopVisualisationReason reason)
    {
        stopVisualisationReason = reason;
        cancellationTokenSource?.Cancel();
        cancellationTokenSource = null;
    }

    /// <summary>For the kind of the round's last event.</summary>
    public bool TryGetLastRoundEventHandler(out IRoundEventHandler? handler)
    {
        handler = null;
        return LastReceivedRoundEvents is [.., var last] && eventHandlers.TryGetValue(last.EventCase, out handler);
    }

    /// <summary>For a round that is not shown. The handler takes note of its last event: it still knew one of an earlier round.</summary>
    public IRoundEventHandler? SkipToLastRoundEvent()
    {
        if (TryGetLastRoundEventHandler(out var handler)) handler!.Skip(LastReceivedRoundEvents[^1]);
        return handler;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        StopVisualisation(StopVisualisationReason.Disconnected);
    }

    private void Construct(Team team)
    {
        Add(Kind.KickoffEvent, new KickoffEventHandler(team));
        var conflicts = new ConflictEventHandler(team);
        conflicts.Decided += conflict => OnConflictDecided.RaiseGuarded(this, conflict);
        Add(Kind.ConflictEvent, conflicts);
        Add(Kind.PassEvent, new PassEventHandler(team));
        Add(Kind.ShootEvent, new ShootEventHandler(team));
        Add(Kind.AdvanceEvent, new AdvanceEventHandler(team));
    }

    private void Add(Kind kind, RoundEventHandler handler)
    {
        handler.Shown += roundEvent => OnRoundEventShown.RaiseGuarded(this, roundEvent);
        eventHandlers[kind] = handler;
    }

    private Task HandleAsync(RoundEvent roundEvent, RoundEvent? next, CancellationToken cancellation)
    {
        Log.Info($"[Rigward] Server event: {roundEvent.EventCase}");
        if (eventHandlers.TryGetValue(roundEvent.EventCase, out var handler))
        {
            CurrentActiveRoundEventHandler = handler;
            return handler.HandleEvent(roundEvent, next, cancellation);
        }
        Log.Warning("[RoundEventManager] An event of unknown kind is left out.");
        return Task.CompletedTask;
    }
}
