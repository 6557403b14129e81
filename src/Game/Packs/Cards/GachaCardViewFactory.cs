/*
 * Turns reward data into views below a given parent, one for each card and in the same order. The
 * two instance methods only choose templates and a card factory, then hand over to the static one,
 * which tells footballers from everything else. Both kinds go through CreateView; a footballer's
 * view then gets his deck card as well.
 */
using Engine;
using Foundation.Config;
using Game.Footballers;

namespace Game.Packs;

/// <summary>Makes the views of rewards: large ones for a reward that has the stage to itself, small ones for lists.</summary>
public sealed class GachaCardViewFactory : Component
{
    [Serialized] private Template? footballerViewTemplate, currencyViewTemplate;
    [Serialized] private Template? footballerViewTemplateForSequence, currencyViewTemplateForSequence;

    /// <summary>Makes the large cards.</summary>
    [Serialized] private FootballerCardFactory? cardFactoryForSequence;

    public List<GachaCardRewardView> CreateGachaCardRewardViewsForSequence(SceneObject parent, params IEnumerable<IGachaCardData> cards) =>
        CreateGachaCardRewardViews(parent, cards, footballerViewTemplateForSequence!, currencyViewTemplateForSequence!, cardFactoryForSequence!);

    /// <summary>
    /// The deck manager must exist even when the list holds no footballer, because its factory is
    /// fetched before the cards are looked at.
    /// </summary>
    public List<GachaCardRewardView> CreateGachaCardRewardViews(SceneObject parent, params IEnumerable<IGachaCardData> cards) =>
        CreateGachaCardRewardViews(parent, cards, footballerViewTemplate!, currencyViewTemplate!, GameplayDeckManager.Instance!.CardFactory);

    /// <summary>For whoever has templates of his own.</summary>
    public static List<GachaCardRewardView> CreateGachaCardRewardViews(
        SceneObject parent, IEnumerable<IGachaCardData> cards, Template footballerTemplate, Template currencyTemplate, FootballerCardFactory cardFactory) =>
        [.. cards.Select(card => card is FootballerGachaCardData footballer
            ? CreateFootballerCardView(footballer, parent, footballerTemplate, cardFactory)
            : CreateCurrencyRewardView(card, parent, currencyTemplate))];

    public static GachaCardRewardView CreateFootballerCardView(FootballerGachaCardData card, SceneObject parent, Template template, FootballerCardFactory cardFactory)
    {
        // The template must carry a GachaFootballerCardView, or the cast throws. The view already
        // has its data when the deck card goes into its container.
        var view = (GachaFootballerCardView)CreateView(card, parent, template);
        // As he is now: the cards have come since the reward was made.
        cardFactory.GetDeckCardOf(view.FootballerCardContainer, FootballerInfoFactory.CreateFootballerInfo(card.FootballerData.Footballer.Id));
        return view;
    }

    /// <summary>
    /// Takes whatever is not a footballer; a view that does not know the kind of card stays as its
    /// template made it.
    /// </summary>
    public static GachaCardRewardView CreateCurrencyRewardView(IGachaCardData card, SceneObject parent, Template template) => CreateView(card, parent, template);

    private static GachaCardRewardView CreateView(IGachaCardData card, SceneObject parent, Template template)
    {
        var view = template.Copy<GachaCardRewardView>(parent);
        // Captions come before the data, so that the texts which SetViewData writes have the last
        // word.
        Captions.Localize(view.Owner);
        view.SetViewData(card);
        return view;
    }
}
