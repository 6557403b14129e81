/*
 * Translates events from the server's node count into this client's, and finds the nodes behind
 * the translated indexes. OnLocalPitch mirrors just the nodes that belong to the opponent. Nothing
 * marks a translated copy, so an event must go through it only once; NodeAt expects indexes that
 * have been through it.
 */
using Game.Match.Board;
using Zelmora.Gameplay.UserProto;
using Kind = Zelmora.Gameplay.UserProto.RoundEvent.EventOneofCase;

namespace Game.Match.Playback;

/// <summary>The server counts each footballer's node in his own side's half. Here the opponent's nodes follow the player's.</summary>
internal static class RoundEventNodes
{
    /// <summary>A copy whose nodes are those of this client's pitch; what was received stays as it is.</summary>
    public static RoundEvent OnLocalPitch(this RoundEvent received, Team team)
    {
        // The received event is translated again when it serves as another's next event, so
        // mirroring it in place would mirror it twice.
        var seen = received.Clone();
        // The attacker's side decides for each kind. Events of the player's own match no case
        // below, except a duel, and keep their indexes.
        var isOpponent = seen.AttackerPlayer() == team.OpponentTeam;
        switch (seen.EventCase)
        {
            case Kind.KickoffEvent when isOpponent:
                seen.KickoffEvent.AttackerNode = Mirror(seen.KickoffEvent.AttackerNode);
                break;
            // The two in a duel stand on different sides, so exactly one node is mirrored: here
            // the attacker's, in the next case the defender's.
            case Kind.ConflictEvent when isOpponent:
                seen.ConflictEvent.AttackerNode = Mirror(seen.ConflictEvent.AttackerNode);
                break;
            case Kind.ConflictEvent:
                seen.ConflictEvent.DefenderNode = Mirror(seen.ConflictEvent.DefenderNode);
                break;
            case Kind.PassEvent when isOpponent:
                (seen.PassEvent.AttackerNode, seen.PassEvent.PassNode) = (Mirror(seen.PassEvent.AttackerNode), Mirror(seen.PassEvent.PassNode));
                break;
            case Kind.ShootEvent when isOpponent:
                seen.ShootEvent.AttackerNode = Mirror(seen.ShootEvent.AttackerNode);
                break;
            case Kind.AdvanceEvent when isOpponent:
                (seen.AdvanceEvent.AttackerNode, seen.AdvanceEvent.AdvanceNode) = (Mirror(seen.AdvanceEvent.AttackerNode), Mirror(seen.AdvanceEvent.AdvanceNode));
                // A run has three nodes, all counted from the carrier's side, so this one is
                // mirrored with the other two.
                seen.AdvanceEvent.CurrentNode = Mirror(seen.AdvanceEvent.CurrentNode);
                break;
        }
        return seen;
    }

    /// <summary>Who has the ball as the event begins; 0 for an event of no kind.</summary>
    public static uint AttackerPlayer(this RoundEvent roundEvent) => roundEvent.EventCase switch
    {
        Kind.KickoffEvent => roundEvent.KickoffEvent.AttackerPlayerId,
        Kind.ConflictEvent => roundEvent.ConflictEvent.AttackerPlayerId,
        Kind.PassEvent => roundEvent.PassEvent.AttackerPlayerId,
        Kind.ShootEvent => roundEvent.ShootEvent.AttackerPlayerId,
        Kind.AdvanceEvent => roundEvent.AdvanceEvent.AttackerPlayerId,
        _ => 0,
    };

    /// <summary>
    /// Null without a stadium, where Mirror throws.
    /// </summary>
    public static Node? NodeAt(uint index) => Nodes?.IndexToNode((int)index);

    private static NodeController? Nodes => StadiumManager.Instance.Stadium?.NodeController;

    /// <summary>
    /// An index left unmirrored would point to a node of the wrong side, so a missing pitch ends
    /// the translation.
    /// </summary>
    private static uint Mirror(uint index) => (uint)(Nodes ?? throw new InvalidOperationException("There is no pitch to show the round on.")).MirrorNodeIndex((int)index);
}
