using Engine;
using Rules.Footballers;

namespace Game.Packs;

/// <summary>The card that a new footballer steps out of: one for each rarity, of which one shows.</summary>
public sealed class GachaFootballer3DCardsContainer : GachaCardRewardView
{
    [Serialized] private Dictionary<CardRarity, GachaFootballer3DCardView> cardContainers = [];

    public override void SetViewData(IGachaCardData cardData)
    {
        if (cardData is not FootballerGachaCardData card) return;
        foreach (var (rarity, view) in cardContainers) view.Owner.SetActive(rarity == card.Rarity);
        cardContainers[card.Rarity].SetViewData(card);
    }
}
