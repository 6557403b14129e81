/*
 * Turns product names into simple footballer cards inside a container, each with its lock shown or
 * hidden, and returns them so that the caller can unlock them later.
 */
using Engine;
using Game.Footballers;
using Game.Progression;

namespace Game.App;

/// <summary>Takes the footballers' own cards.</summary>
public sealed class TrophyRoadCardsProvider : Component, ICardsProvider
{
    public List<ICardAnimationController> CreateCards(IEnumerable<string> productsIds, SceneObject container, bool isLocked)
    {
        var cards = new List<ICardAnimationController>();
        foreach (var product in productsIds)
        {
            // A product without a footballer is left out, so the result may be shorter than the
            // input.
            if (FootballersManager.Instance!.AllFootballers.GetFootballerByProductName(product) is not { } footballer) continue;
            var card = (ICardAnimationController)GameplayDeckManager.Instance!.CardFactory.GetSimpleCardOf(container, FootballerInfoFactory.CreateFootballerInfo(footballer.Id));
            card.SetLockIcon(isLocked);
            cards.Add(card);
        }
        return cards;
    }
}
