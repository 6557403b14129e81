/*
 * Dims and lights the footballers' numbers. A power is lit by ending all dimming of its owner and
 * then dimming his other power. Nobody else changes with it, so callers dim everybody first and
 * light afterwards.
 */
using Foundation.Core;
using Game.Match.Board;
using Game.Match.Pitch;
using Rules.Footballers;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Playback;

/// <summary>Shows the numbers of those who matter next, and takes back all others'.</summary>
public sealed class RoundEventStatVFXHandler(Team team)
{
    public void DimStatsForAllFootballers(Node[] excludedNodes) => ForAllFootballers(excludedNodes, static stats => stats.DimAllStats());

    public void StopDimStatsForAllFootballers(Node[] excludedNodes) => ForAllFootballers(excludedNodes, static stats => stats.StopDim());

    /// <summary>Those who meet next, or the one whom the ball goes to.</summary>
    public void ShowStatsForNextConflictOrPassEvent(RoundEvent? nextEvent)
    {
        // Expects the event as the server sent it; one already translated would be mirrored again.
        var seen = nextEvent?.OnLocalPitch(team);
        // An event carries one kind, and the properties of the others are null, so at most one
        // branch runs.
        if (seen?.ConflictEvent is { } conflict)
        {
            LightAttackPower(RoundEventNodes.NodeAt(conflict.AttackerNode));
            LightDefendPower(RoundEventNodes.NodeAt(conflict.DefenderNode));
        }
        else if (seen?.PassEvent is { } pass) LightAttackPower(RoundEventNodes.NodeAt(pass.PassNode));
    }

    /// <summary>Before the whistle.</summary>
    public void ShowKickOffAndFirstConflict(IReadOnlyList<RoundEvent> roundEvents)
    {
        if (roundEvents.Count == 0) return;
        // Null when the round opens with something other than a kickoff, which ends in the error
        // below.
        var index = roundEvents[0].OnLocalPitch(team).KickoffEvent?.AttackerNode;
        if (index is null || RoundEventNodes.NodeAt(index.Value) is not { } kicker)
        {
            Debug.LogError($"[RoundEventStatVFXHandler] Attacker node not found for kickoff event: {index}");
            return;
        }
        LightAttackPower(kicker);
        // Null for a round of one event. A run or a shot in second place lights nothing.
        ShowStatsForNextConflictOrPassEvent(roundEvents.ElementAtOrDefault(1));
    }

    /// <summary>
    /// The type argument is the power to dim: naming DefendPower leaves AttackPower lit.
    /// </summary>
    public void LightAttackPower(Node? node) => LightOnly<DefendPower>(node);

    public void LightDefendPower(Node? node) => LightOnly<AttackPower>(node);

    private static void LightOnly<TOther>(Node? node) where TOther : Stat
    {
        if (node?.AvatarInNode?.StatsViewHandler is not { } stats) return;
        // Has to come first, as it would take back the dimming that follows.
        stats.StopDim();
        stats.DimStat<TOther>();
    }

    private static void ForAllFootballers(Node[] excludedNodes, Action<FootballerStatsViewHandler> act)
    {
        // Without a stadium there is nobody to change, and the call does nothing.
        if (StadiumManager.Instance.Stadium?.NodeController is not { } nodes) return;
        foreach (var node in nodes.GetAllNodesWithFootballers([]))
            if (!excludedNodes.Contains(node)) act(node.AvatarInNode!.StatsViewHandler);
    }
}
