/*
 * Matches active offers with the components that display them. ComponentPerDisplayType gives a
 * display type to one component at a time. When an offer becomes ready or goes away, the
 * components for its display types are looked up and told. What a component may show is worked out
 * anew by GetOffersForComponent, from the active offers in order of priority.
 */
namespace Foundation.Promotions;

/// <summary>Which places on the screen get which offers.</summary>
public sealed partial class PromoSystem
{
    public Dictionary<DisplayType, IPromotionComponent> ComponentPerDisplayType { get; } = [];

    /// <summary>Refused when another one shows one of its display types.</summary>
    public void RegisterDisplayComponent(IPromotionComponent component)
    {
        foreach (var type in component.DisplayTypes)
            if (!ComponentPerDisplayType.TryAdd(type, component)) return;
        // Offers that were active before the component came are handed over here, so it need not
        // wait for the next one.
        component.OnRegister(GetOffersForComponent(component));
    }

    public void UnregisterDisplayComponent(IPromotionComponent component)
    {
        // Types that another component holds stay with it, so a component that was refused can
        // unregister without harm to the other.
        foreach (var type in component.DisplayTypes)
            if (ComponentPerDisplayType.GetValueOrDefault(type) == component) ComponentPerDisplayType.Remove(type);
    }

    /// <summary>
    /// Compares with the component's main display type alone. Without a match, or when the
    /// component declines, the result is false.
    /// </summary>
    public bool ShowOfferForDisplayType(string displayTypeName, Offer offer) =>
        GetComponentsWithDisplayTypesOfOffer(offer).Find(component => component.GetMainDisplayType(false).GetName() == displayTypeName)?.ShowOffer(offer) == true;

    /// <summary>For a host that brings an offer up itself.</summary>
    public void ShowOfferDisplay(Offer offer) => AddOfferToComponents(offer);

    /// <summary>For a host that takes it away.</summary>
    public void HideOfferForEveryDisplay(Offer offer) => RemoveOfferFromComponents(offer);

    public void AddOfferToComponents(Offer offer)
    {
        // The list need not contain the new offer: a component with one display gets the more
        // important offer instead. One that can show nothing is not called.
        foreach (var component in GetComponentsWithDisplayTypesOfOffer(offer))
            if (GetOffersForComponent(component) is { Count: > 0 } offers) component.OnOfferIsReady(offer, offers);
    }

    /// <param name="components">Null: all that may show it.</param>
    /// <param name="callingComponent">Knows already.</param>
    /// <param name="removeOnlyFromNotShownComponents">Leaves it where offers are shown on request only.</param>
    public void RemoveOfferFromComponents(
        Offer offer, IEnumerable<IPromotionComponent>? components = null, IPromotionComponent? callingComponent = null, bool removeOnlyFromNotShownComponents = false)
    {
        foreach (var component in components ?? GetComponentsWithDisplayTypesOfOffer(offer))
            if (component != callingComponent && (component.ShowsAutoDisplays || !removeOnlyFromNotShownComponents)) component.OnOfferDeactivated(offer);
    }

    public List<IPromotionComponent> GetComponentsWithDisplayTypesOfOffer(Offer offer)
    {
        // Must precede the reading of Displays, which it brings up to date. The result is a list
        // of its own, so components may register or unregister while a caller walks through it.
        offer.UpdateDisplayConfigs(null);
        var components = new List<IPromotionComponent>();
        foreach (var display in offer.Displays ?? [])
            if (ComponentPerDisplayType.TryGetValue(display.DisplayType, out var component)) components.Add(component);
        return components;
    }

    /// <summary>The most important first, and no more than it wants.</summary>
    public List<Offer> GetOffersForComponent(IPromotionComponent component)
    {
        var taken = new List<Offer>();
        if (component.NumberOfDisplays == 0) return taken;
        // A copy, so sorting leaves activeOffers as it is. The priorities are all updated before
        // the sort, which would otherwise compare old values with new ones.
        Offer[] candidates = [.. activeOffers];
        foreach (var offer in candidates) offer.UpdateOfferPriority();
        Array.Sort(candidates, ByPriority);
        foreach (var offer in candidates)
        {
            if (!Array.Exists(component.DisplayTypes, type => Fits(offer, type, component))) continue;
            taken.Add(offer);
            // With two displays and five fitting offers, the first two are taken. A negative
            // number is never reached and so sets no limit.
            if (taken.Count == component.NumberOfDisplays) break;
        }
        return taken;
    }

    public void ClosePromoComponentDisplays()
    {
        // Walks through a copy, because a component that closes may unregister and change the
        // dictionary.
        foreach (var component in ComponentPerDisplayType.Values.ToArray()) component.CloseDisplay();
    }

    private static bool Fits(Offer offer, DisplayType type, IPromotionComponent component)
    {
        // The display is looked up after the update for this type. The component is asked last,
        // and only about an offer that is visible and ready.
        offer.UpdateDisplayConfigs(type);
        return offer.GetDisplay(type) is not null && offer.IsVisible && offer.IsReady && component.OfferMeetsRequirementsToShow(offer);
    }
}
