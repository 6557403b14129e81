/*
 * Asks the server to move a footballer and locks both nodes until the answer. The pairs of nodes
 * wait in a queue, because the response handler matches answers to requests by order alone.
 * Nothing moves on the pitch here.
 */
using Zelmora.Gameplay.UserProto;
using static Game.Match.Server.MatchInPlay;

namespace Game.Match.Server;

public interface IMoveFootballerRequestHandler
{
    /// <summary>Asks to move a footballer. Whoever stands on his new place takes the old one.</summary>
    void SendMoveFootballerRequest(int footballerId, int fromNodeIndex, int toNodeIndex);
}

public sealed class PvPMoveFootballerRequestHandler(ZelmoraGameServer gameServer) : IMoveFootballerRequestHandler
{
    private readonly Queue<(int From, int To)> unanswered = [];

    public void SendMoveFootballerRequest(int footballerId, int fromNodeIndex, int toNodeIndex)
    {
        unanswered.Enqueue((fromNodeIndex, toNodeIndex));
        gameServer.Send(new MoveFootballerRequest { FootballerId = (uint)footballerId, FromPosition = (uint)fromNodeIndex, ToPosition = (uint)toNodeIndex });
        Nodes.SetNodeLocked(fromNodeIndex, true);
        Nodes.SetNodeLocked(toNodeIndex, true);
    }

    /// <summary>
    /// Call it once per answer, refusals included; on an empty queue it throws.
    /// </summary>
    internal (int From, int To) TakeAnswered() => unanswered.Dequeue();
}
