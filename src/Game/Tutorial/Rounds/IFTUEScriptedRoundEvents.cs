using Zelmora.Gameplay.UserProto;

namespace Game.Tutorial;

/// <summary>A round that always goes the same way. Player 1 is the local one; each side counts its own nodes.</summary>
public interface IFTUEScriptedRoundEvents
{
    /// <summary>New ones with each call.</summary>
    RoundEvent[] GetRoundEvents();

    static RoundEvent GetKickOffEvent(uint attackerPlayerId, uint attackerNode) =>
        new() { KickoffEvent = new() { AttackerPlayerId = attackerPlayerId, AttackerNode = attackerNode } };

    static RoundEvent GetConflictEvent(uint attackerPlayerId, uint attackerNode, bool attackerWon, uint defenderNode) =>
        new() { ConflictEvent = new() { AttackerPlayerId = attackerPlayerId, AttackerNode = attackerNode, AttackerWon = attackerWon, DefenderNode = defenderNode } };

    static RoundEvent GetPassEvent(uint attackerPlayerId, uint attackerNode, uint passNode) =>
        new() { PassEvent = new() { AttackerPlayerId = attackerPlayerId, AttackerNode = attackerNode, PassNode = passNode } };

    static RoundEvent GetShootEvent(uint attackerPlayerId, uint attackerNode, bool isGoal) =>
        new() { ShootEvent = new() { AttackerPlayerId = attackerPlayerId, AttackerNode = attackerNode, IsGoal = isGoal } };
}
