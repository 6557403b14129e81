/*
 * Gives the handlers their common path: HandleEvent makes a copy with this client's nodes, keeps
 * it in RoundEvent and has the subclass queue its steps with the director. The steps play only
 * later, and the one returned by AddSteps raises Shown as it starts. Skip keeps the copy without
 * queueing anything.
 */
using Engine;
using Game.Match.Board;
using Rigward;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Playback;

/// <summary>What the handlers of all kinds have in common.</summary>
public abstract class RoundEventHandler(Team team) : IRoundEventHandler
{
    /// <summary>The event's turn has come on the pitch.</summary>
    public event Action<RoundEvent>? Shown;

    public RoundEvent? RoundEvent { get; private set; }

    protected RoundEventStatVFXHandler Stats { get; } = new(team);

    protected static PuppetsMaster Director => PuppetsMaster.Instance!;

    private static FieldManager Field => FieldManager.Instance!;

    public Task HandleEvent(RoundEvent roundEvent, RoundEvent? nextConflictOrPassEvent, CancellationToken cancellationToken)
    {
        var seen = RoundEvent = roundEvent.OnLocalPitch(team);
        // The lambda holds this event's own copy. With two passes in a round, RoundEvent already
        // holds the second when the first one's step starts.
        AddSteps(seen, nextConflictOrPassEvent, cancellationToken).OnStart += () => Shown.RaiseGuarded(this, seen);
        // Finished as soon as the steps are queued; waiting for them here would keep the rest of
        // the round from being queued.
        return Task.CompletedTask;
    }

    public void Skip(RoundEvent roundEvent) => RoundEvent = roundEvent.OnLocalPitch(team);

    /// <summary>
    /// 0 before the first event, as for an event of no kind.
    /// </summary>
    public uint GetPlayerID() => RoundEvent?.AttackerPlayer() ?? 0;

    /// <returns>The step with which the event begins to be seen.</returns>
    protected abstract SequenceNode AddSteps(RoundEvent seen, RoundEvent? next, CancellationToken cancellationToken);

    protected bool IsOpponent(uint playerId) => playerId == team.OpponentTeam;

    protected static RigTeam SideOf(uint playerId) => Field.GetPuppetTeam((int)playerId);

    protected static RigTeam OtherSide(RigTeam side) => Field.GetPuppetOtherTeam(side);

    protected static Puppet? PuppetAt(RigTeam side, FieldPosition position) => Field.GetPuppet(side, position);

    protected static FieldPosition PositionOf(uint node) => FieldPositionCalculator.GetPuppetPosition((int)node);

    /// <summary>Where the side wants to bring the ball.</summary>
    protected static BoxCollider GoalOf(RigTeam attackers)
    {
        var stadium = StadiumManager.Instance.Stadium!;
        // Each side attacks the other's goal: Local gets the opponent's area.
        return attackers == RigTeam.Local ? stadium.OpponentGoalAreaCollider : stadium.LocalGoalAreaCollider;
    }
}
