using Engine;
using Foundation.Config;
using Rules.Footballers;

namespace Game.Footballers;

/// <summary>Makes cards for all screens.</summary>
public sealed class FootballerCardFactory : Component
{
    [Serialized] private Template gamePlayCardTemplate = null!, simpleCardTemplate = null!, footballerCardTemplate = null!, goalkeeperCardTemplate = null!;
    [Serialized] private FootballerCardVisuals cardVisuals = null!;

    /// <summary>The match's hand, in the order of the requests.</summary>
    public FootballerCardView[] GetGameplayCardsOf(FootballerCardFactoryData[] requests) => GetCardsOf(gamePlayCardTemplate, requests);

    public FootballerCardView[] GetCardsOf(Template template, FootballerCardFactoryData[] requests) =>
        Array.ConvertAll(requests, request => GetCardOf<FootballerCardView>(template, request.Parent, request.FootballerInfo, request.KeepWorldPlacement));

    /// <summary>Keepers have a card of their own.</summary>
    public BaseFootballerCardView GetDeckCardOf(SceneObject parent, FootballerData footballerData, bool keepWorldPlacement = false) =>
        GetCardOf<BaseFootballerCardView>(footballerData.Footballer is GoalKeeper ? goalkeeperCardTemplate : footballerCardTemplate, parent, footballerData, keepWorldPlacement);

    /// <summary>The card of the trophy road: it can be locked.</summary>
    public BaseFootballerCardView GetSimpleCardOf(SceneObject parent, FootballerData footballerData, bool keepWorldPlacement = false) =>
        GetCardOf<BaseFootballerCardView>(simpleCardTemplate, parent, footballerData, keepWorldPlacement);

    /// <param name="template">With this kind of card on its root.</param>
    /// <param name="parent">The card's.</param>
    /// <param name="footballerData">Whom it shows.</param>
    /// <param name="keepWorldPlacement">It lies where the template does by itself, wherever the parent is.</param>
    public T GetCardOf<T>(Template template, SceneObject parent, FootballerData footballerData, bool keepWorldPlacement = false) where T : BaseFootballerCardView
    {
        var card = template.Copy<T>(keepWorldPlacement ? null : parent);
        if (keepWorldPlacement) card.Owner.SetParent(parent);
        Captions.Localize(card.Owner);
        card.SetViewData(footballerData, GetCardVisualByRarity(footballerData.Footballer.GetRarity()));
        return card;
    }

    public FootballerCardVisual GetCardVisualByRarity(CardRarity rarity) => cardVisuals.Values.Find(visual => visual.Rarity == rarity)
        ?? throw new InvalidOperationException($"\"{cardVisuals.Name}\" has no look for {rarity} cards.");
}

public readonly record struct FootballerCardFactoryData(SceneObject Parent, FootballerData FootballerInfo, bool KeepWorldPlacement = false);
