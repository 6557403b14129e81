/*
 * Asks the server to sell a footballer and locks his node meanwhile. The nodes of open requests
 * wait in a queue, oldest first. The footballer himself is not touched here.
 */
using Zelmora.Gameplay.UserProto;
using static Game.Match.Server.MatchInPlay;

namespace Game.Match.Server;

public interface ISellFootballerRequestHandler
{
    /// <summary>The place of the oldest request without an answer; 0 when there is none.</summary>
    int LastNodeIdRequestForSell { get; }

    void SendSellFootballerRequest(int footballerId, int nodeIndex);
}

public sealed class PvPSellFootballerRequestHandler(ZelmoraGameServer gameServer) : ISellFootballerRequestHandler
{
    private readonly Queue<int> unanswered = [];

    /// <summary>
    /// Only looks: the request stays in the queue until TakeAnswered. After sales from nodes 4 and
    /// 7 it gives 4, and 7 once the first is taken.
    /// </summary>
    public int LastNodeIdRequestForSell => unanswered.TryPeek(out var oldest) ? oldest : 0;

    public void SendSellFootballerRequest(int footballerId, int nodeIndex)
    {
        unanswered.Enqueue(nodeIndex);
        Nodes.SetNodeLocked(nodeIndex, true);
        gameServer.Send(new SellFootballerRequest { FootballerId = (uint)footballerId, Position = (uint)nodeIndex });
    }

    internal int TakeAnswered() => unanswered.Dequeue();
}
