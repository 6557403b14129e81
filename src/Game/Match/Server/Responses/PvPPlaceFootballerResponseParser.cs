/*
 * Applies a consented placement on an empty node: unlocks it, puts the footballer there, and takes
 * over the hand and energy that the server reports. The footballer comes from the oldest open
 * request, so Parse must run before that request is taken from the queue.
 */
using static Game.Match.Server.MatchInPlay;
using Success = Zelmora.Gameplay.UserProto.PlaceFootballerResponse.Types.Success;

namespace Game.Match.Server;

/// <summary>A footballer comes to an empty place.</summary>
public sealed class PvPPlaceFootballerResponseParser(IPlaceFootballerRequestHandler placeFootballerRequestHandler) : IPlaceFootballerResponseParser
{
    public bool CanParse(Success success) => Nodes.IndexToNode((int)success.UpdatedFootballer.Position)!.IsEmpty();

    public void Parse(Success success)
    {
        var card = placeFootballerRequestHandler.LastRequestedFootballerData!;
        var node = Nodes.IndexToNode((int)success.UpdatedFootballer.Position)!;
        node.SetLocked(false);
        Field.PlaceFootballerToNode(node, card);
        Player.RemoveCardFromDeck(card);
        Player.SetNewHand(success.UpdatedHand.ConvertUIntToInt());
        Energy.SetEnergy((int)success.UpdatedEnergy);
    }
}
