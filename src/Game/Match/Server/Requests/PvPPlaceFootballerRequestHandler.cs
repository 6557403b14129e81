using Game.Footballers;
using Game.Match.Board;
using Zelmora.Gameplay.UserProto;
using static Game.Match.Server.MatchInPlay;

namespace Game.Match.Server;

public interface IPlaceFootballerRequestHandler
{
    /// <summary>The card of the oldest request without an answer.</summary>
    FootballerData? LastRequestedFootballerData { get; }

    /// <summary>Asks to put a card's footballer on a place, or to merge him with the one who stands there.</summary>
    void SendPlaceFootballerRequest(FootballerCardView footballerCardView, int nodeIndex);
}

public sealed class PvPPlaceFootballerRequestHandler(ZelmoraGameServer gameServer) : IPlaceFootballerRequestHandler
{
    private readonly Queue<(FootballerCardView Card, int NodeIndex)> unanswered = [];

    public FootballerData? LastRequestedFootballerData => unanswered.TryPeek(out var oldest) ? oldest.Card.FootballerData : null;

    public void SendPlaceFootballerRequest(FootballerCardView footballerCardView, int nodeIndex)
    {
        unanswered.Enqueue((footballerCardView, nodeIndex));
        Nodes.SetNodeLocked(nodeIndex, true);
        footballerCardView.DraggableCardView?.DisableDrag();
        gameServer.Send(new PlaceFootballerRequest { FootballerId = (uint)footballerCardView.FootballerData.Footballer.Id, Position = (uint)nodeIndex });
    }

    /// <summary>Answers come in the order of the requests, and don't say what they answer.</summary>
    internal (FootballerCardView Card, int NodeIndex) TakeAnswered() => unanswered.Dequeue();
}
