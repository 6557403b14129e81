using Zelmora.Gameplay.UserProto;

namespace Game.Tutorial;

/// <summary>A round that always goes the same way. Player 1 is the local one; each side counts its own nodes.</summary>
public interface IFTUEScriptedRoundEvents
{
    /// <summary>New ones with each call.</summary>
    RoundEvent[] GetRoundEvents();
}

internal static class ScriptedEvents
{
    public static RoundEvent KickOff(uint player, uint node) => new() { KickoffEvent = new() { AttackerPlayerId = player, AttackerNode = node } };

    public static RoundEvent Conflict(uint player, uint node, bool attackerWon, uint defenderNode) =>
        new() { ConflictEvent = new() { AttackerPlayerId = player, AttackerNode = node, AttackerWon = attackerWon, DefenderNode = defenderNode } };

    public static RoundEvent Pass(uint player, uint node, uint passNode) => new() { PassEvent = new() { AttackerPlayerId = player, AttackerNode = node, PassNode = passNode } };

    public static RoundEvent Shoot(uint player, uint node, bool isGoal) => new() { ShootEvent = new() { AttackerPlayerId = player, AttackerNode = node, IsGoal = isGoal } };
}
