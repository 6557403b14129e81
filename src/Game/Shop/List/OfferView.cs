/*
 * Fills one layout with an offer's content and makes it visible. The constructor gathers the parts
 * found beneath the layout and binds its action buttons to the shop's list. Show starts the
 * filling and the fade side by side and ends when the filling has ended. SetLayout logs a failed
 * filling and passes nothing on to its caller, so HasFailed has to be asked afterwards.
 */
using Engine;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>The objects that show an offer in the list: filled, then faded in.</summary>
public sealed class OfferView
{
    private const float FadeInSeconds = 0.5f;

    private readonly ShopDisplayComponent list;
    private readonly PromoSetComponent? promoSetComponent;
    private readonly IOfferDependent[] offerDependents;
    private readonly CanvasGroup? canvasGroup;
    private RoutineHandle? showing;

    /// <param name="onBeforeAction">Called before one of its buttons does anything.</param>
    public OfferView(SceneObject layout, ShopDisplayComponent list, Action<Offer> onBeforeAction)
    {
        (Layout, this.list) = (layout, list);
        promoSetComponent = layout.GetComponentInChildren<PromoSetComponent>();
        offerDependents = [.. layout.GetComponentsInChildren<IOfferDependent>()];
        canvasGroup = layout.GetComponentInChildren<CanvasGroup>();
        foreach (var action in layout.GetComponentsInChildren<ActionComponent>())
        {
            action.PromotionComponent = list;
            action.OnBeforeActionExecution += onBeforeAction;
        }
    }

    public SceneObject Layout { get; }

    /// <summary>Something that it needs could not be had: it stays invisible.</summary>
    public bool HasFailed => promoSetComponent is { HasFailed: true };

    public async Task Show(Offer offer, DisplayType displayType)
    {
        // Started here but awaited last, so that the fade runs beside it. A fade from an earlier
        // Show is stopped first, as two would write the same canvas group.
        var filling = SetLayout(offer, displayType);
        showing?.Stop();
        if (canvasGroup is not null && promoSetComponent is not null) showing = list.StartRoutine(promoSetComponent.FadeIn(canvasGroup, FadeInSeconds));
        else canvasGroup?.Alpha = 1;
        await filling;
    }

    private async Task SetLayout(Offer offer, DisplayType displayType)
    {
        try
        {
            if (promoSetComponent is not null) await promoSetComponent.ProcessPromoSet(offer, displayType, shouldCheckIfSetIsReady: true);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"Failed processing component for offer: {offer.Config.OfferName}");
            return;
        }
        // The layout may have been destroyed during the await; its dependents are then left alone.
        if (Layout.IsDestroyed) return;
        foreach (var dependent in offerDependents) dependent.SetOffer(offer);
    }
}
