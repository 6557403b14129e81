/*
 * Applies a consented placement on an occupied node: the card leaves the deck, the server's hand
 * and energy are taken over, and the footballer there gets his new stars. The stars are the
 * server's total, not an increment. Parse relies on the request still being in the queue, since
 * the answer does not bring the card.
 */
using Game.Match.Board;
using Game.Progression;
using static Game.Match.Server.MatchInPlay;
using Success = Zelmora.Gameplay.UserProto.PlaceFootballerResponse.Types.Success;

namespace Game.Match.Server;

/// <summary>A card gives a star to the footballer who stands there.</summary>
public sealed class PvPMergeFootballerResponseParser(IPlaceFootballerRequestHandler placeFootballerRequestHandler) : IPlaceFootballerResponseParser
{
    public bool CanParse(Success success) => !Nodes.IndexToNode((int)success.UpdatedFootballer.Position)!.IsEmpty();

    public void Parse(Success success)
    {
        MatchAnalytics.AddMerge(CurrentRound);
        Player.RemoveCardFromDeck(placeFootballerRequestHandler.LastRequestedFootballerData!);
        Player.SetNewHand(success.UpdatedHand.ConvertUIntToInt());
        var node = Nodes.IndexToNode((int)success.UpdatedFootballer.Position)!;
        node.SetLocked(false);
        SetFootballerStarTo((int)success.UpdatedFootballer.Stars, node);
        Energy.SetEnergy((int)success.UpdatedEnergy);
    }

    private static void SetFootballerStarTo(int stars, Node node)
    {
        var avatar = node.AvatarInNode!;
        // When SetStars returns false, neither the animation nor the merging of the puppet
        // follows.
        if (!avatar.SetStars(stars)) return;
        avatar.PlayMergeAnimation();
        Field.MergePuppetToNode(node);
    }
}
