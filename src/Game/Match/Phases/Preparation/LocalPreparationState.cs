/*
 * Carries out each request of the player directly on the field and the local round state, without
 * asking a server. Placing and merging both use up a card through Play, selling gives energy back,
 * and swapping costs nothing. The field and energy managers are looked up at each use and must
 * exist by then.
 */
using Foundation.Core;
using Game.Accounts;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Modes;
using Game.Match.Server;
using Rules.Footballers;

namespace Game.Match.Phases;

/// <summary>A preparation without a match server: what the player does on the pitch holds at once.</summary>
public abstract class LocalPreparationState(
    ZoStatesManager statesManager, GameplayNetworkManager gameplayNetworkManager, ZelmoraInputManager inputManager, ProfileManager profileManager, TimeBridge timeBridge, Team team)
    : PreparationState(statesManager, gameplayNetworkManager, inputManager, profileManager, timeBridge, team)
{
    private static FieldManager Field => FieldManager.Instance!;

    private static IPlayerEnergyHandler Energy => EnergyManager.Instance!.PlayerEnergyHandler;

    protected override void PlacementInputHandlerOnPlacementRequest(PlacementEventArgs placement)
    {
        // The card's data goes onto the field before Play takes the card out of the hand.
        Field.PlaceFootballerToNode(placement.TargetNode, placement.FootballerCardView.FootballerData);
        Play(placement.FootballerCardView, placement.EnergyCostValue);
    }

    protected override void MergeInputHandlerOnMergeRequest(MergeEventArgs merge)
    {
        Play(merge.FootballerCardView, merge.EnergyCostValue);
        // A merge needs a footballer on the target node; an empty node would fail here.
        var avatar = merge.TargetNode.AvatarInNode!;
        // When the star cannot rise, neither the animation nor the merge on the field follows.
        if (!avatar.StatsHandler.UpgradeToNextStar(avatar.StatsHandler.GetStat<Star>()!)) return;
        avatar.PlayMergeAnimation();
        Field.MergePuppetToNode(merge.TargetNode);
    }

    protected override void SwapInputHandlerOnSwapRequest(SwapEventArgs swap)
    {
        // Both footballers are read before anything is removed, since the nodes no longer tell who
        // stood there afterwards. An empty target gives null, and the swap becomes a plain move.
        var (moved, other) = (swap.Avatar.FootballerData, swap.TargetNode.AvatarInNode?.FootballerData);
        Field.RemoveFootballerFromNode(swap.FromNode);
        // Both nodes are cleared before either is filled, so no footballer is placed on a node
        // that is still taken.
        if (other is not null) Field.RemoveFootballerFromNode(swap.TargetNode);
        Field.PlaceFootballerToNode(swap.TargetNode, moved);
        if (other is not null) Field.PlaceFootballerToNode(swap.FromNode, other);
    }

    protected override void SellInputHandlerOnSellRequest(Node node)
    {
        // The refund is read from the avatar in the node, so it has to come before the removal.
        Energy.AddEnergy(node.AvatarInNode!.FootballerData.SellableBehaviour.GetRefundValue());
        Field.RemoveFootballerFromNode(node);
    }

    private static void Play(FootballerCardView card, int cost)
    {
        var player = Players.LocalPlayerRoundState;
        // The card leaves both the deck and the hand, so it can neither be drawn again nor stay on
        // show.
        player.RemoveCardFromDeck(card.FootballerData);
        player.RemoveFromHand(card.FootballerData);
        Energy.SpendEnergy(cost);
    }
}
