/*
 * Receives the answers to placement requests and brings the matching card to its end. A refusal
 * frees the node and makes the card draggable again. A consent goes to the one parser that fits
 * the node's present state, and then listeners learn which one it was. Either way one request
 * leaves the queue per answer, which keeps later answers paired with their own cards.
 */
using Engine;
using Game.Match.Board;
using Zelmora.Gameplay.UserProto;
using static Game.Match.Server.MatchInPlay;

namespace Game.Match.Server;

public interface IPlaceFootballerResponseHandler : IDisposable
{
    /// <summary>Tells who has applied the answer.</summary>
    event Action<IPlaceFootballerResponseParser>? OnPlaceFootballerResponseParsed;
}

/// <summary>The answer does not say whether a footballer was placed or merged: that depends on who stands there.</summary>
public sealed class PvPPlaceFootballerResponseHandler : PvPResponseHandler, IPlaceFootballerResponseHandler
{
    private readonly PvPPlaceFootballerRequestHandler requests;
    private readonly IPlaceFootballerResponseParser[] responseParsers;

    public PvPPlaceFootballerResponseHandler(ZelmoraGameServer gameServer, PvPPlaceFootballerRequestHandler requests)
    {
        this.requests = requests;
        // One accepts an empty node and the other an occupied one, so their order does not matter.
        responseParsers = [new PvPPlaceFootballerResponseParser(requests), new PvPMergeFootballerResponseParser(requests)];
        Listen<PlaceFootballerResponse>(gameServer, OnPlaceFootballerResponse);
    }

    public event Action<IPlaceFootballerResponseParser>? OnPlaceFootballerResponseParsed;

    private void OnPlaceFootballerResponse(PlaceFootballerResponse response)
    {
        if (response.Success is not { } success)
        {
            var (card, node) = requests.TakeAnswered();
            Nodes.SetNodeLocked(node, false);
            // The view may be gone by the time the refusal arrives; the node is unlocked before
            // this check regardless.
            if (!card.Exists()) return;
            card.DraggableCardView?.EnableDrag();
            card.CheckIfPlaceable();
            return;
        }
        try
        {
            Parse(success);
        }
        finally
        {
            // Not before: the parsers ask for the card.
            requests.TakeAnswered();
        }
    }

    private void Parse(PlaceFootballerResponse.Types.Success success)
    {
        // Chosen before anything is applied: placing a footballer fills the node, and the same
        // question would then point to the merge.
        if (Array.Find(responseParsers, parser => parser.CanParse(success)) is not { } found) return;
        found.Parse(success);
        OnPlaceFootballerResponseParsed?.Invoke(found);
    }
}
