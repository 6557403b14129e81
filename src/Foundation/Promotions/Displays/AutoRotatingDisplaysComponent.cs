/*
 * Rotates through the offers of one place by means of two routines. ReplaceDisplay takes the old
 * display away, moves to the next offer and requests its layout; AddDisplayToScene then shows it
 * and starts Cycle, which waits out the cooldown and calls for the next replacement. Each closing
 * saves the offer's id and the time, from which LoadCyclingState picks up the rotation when offers
 * are registered.
 */
using System.Collections;
using System.Globalization;
using Engine;

namespace Foundation.Promotions;

/// <summary>Shows its offers in turn, each for a while, and goes on after a restart where it was.</summary>
public class AutoRotatingDisplaysComponent : PromotionComponent, IPromotionComponentAutoCycling
{
    /// <summary>
    /// Parts id and time in the saved text, as in "coins@1000". Loading accepts exactly two parts,
    /// so an offer id must not contain this character.
    /// </summary>
    private const char BeforeTime = '@';

    private RoutineHandle? showDisplayRoutine, removeDisplayRoutine;
    private bool canCycle;

    public override int NumberOfDisplays => -1;

    public override bool CanShow => CanCycle && HasDisplaysToShow && IsAllowedToShow;

    protected virtual bool CanCycle => canCycle;

    /// <summary>
    /// Null with another kind of manager: no exit animation is waited for then, and
    /// AddDisplayToScene shows nothing.
    /// </summary>
    private DefaultAutoRotatingDisplaysManager? PromotionComponentManager => ComponentManager as DefaultAutoRotatingDisplaysManager;

    public override void OnRegister(List<Offer> offers)
    {
        base.OnRegister(offers);
        LoadCyclingState();
        if (canCycle) return;
        canCycle = true;
        ShowNextOffer();
    }

    public override void OnOfferIsReady(Offer offer, List<Offer> offers)
    {
        if (!OfferMeetsRequirementsToShow(offer)) return;
        // Read before the offers are taken over. A lone offer has no timer, so the second to
        // arrive must set the rotation going; a third leaves the running timer alone.
        var wasAlone = OffersOfType.Count < 2;
        TakeOffers(offers);
        if (CurrentOffer is null || (wasAlone && OffersOfType.Count == 2)) ShowNextOffer();
    }

    public override void OnOfferDeactivated(Offer offer)
    {
        if (!OffersOfType.Contains(offer)) return;
        // Asked before the removal, after which CurrentOffer may be another one.
        var wasCurrent = offer == CurrentOffer;
        RemoveOffer(offer);
        if (wasCurrent || OffersOfType.Count < 2) showDisplayRoutine?.Stop();
        if (!wasCurrent) return;
        offer.SendGotDismissedEvents(GetMainDisplayType(false).GetName());
        ShowNextOffer();
    }

    /// <summary>Also of an offer that has ended: its display is still there then.</summary>
    public override void CloseDisplay()
    {
        if (CurrentOffer is { } offer)
        {
            SendGotDismissedEvents();
            SaveCyclingState(offer.Config.OfferId);
        }
        if (CurrentDisplayObject.Exists()) CurrentDisplayObject.Destroy();
        CurrentDisplayObject = null;
    }

    protected override void OnActivated()
    {
        DisplayGenerationType = PromoAnalytics.DisplayGenerationType.Auto;
        base.OnActivated();
    }

    protected override void Leave()
    {
        // While this is false CanShow is too, unless a subclass decides otherwise, so a layout
        // that arrives late is not put into the scene.
        canCycle = false;
        showDisplayRoutine?.Stop();
        removeDisplayRoutine?.Stop();
        PromotionComponentManager?.RemoveDisplay(true);
        base.Leave();
        CurrentOfferIndex = ResetOfferValue;
    }

    protected override void GetNextOffer() => CurrentOfferIndex++;

    protected override void AddDisplayToScene(SceneObject display, string offerId)
    {
        // Its layout may have been asked for twice.
        if (IsShowingDisplay || !CanShow || PromotionComponentManager?.ShowDisplay(display) != true) return;
        CurrentDisplayObject = display;
        SetOfferDisplayed();
        // Counted from the moment the display appears, so a slow layout does not shorten its time.
        ScheduleOfferCycling(AutoCooldownSeconds);
    }

    protected virtual void SaveCyclingState(string lastShownOfferId)
    {
        if (AutoCooldownSeconds == 0) return;
        var now = PromoSystem.Instance.CurrentTimestamp.ToString(CultureInfo.InvariantCulture);
        PromoSystem.Instance.SaveInPromoSystemDomain(CyclingStateKey, lastShownOfferId + BeforeTime + now);
    }

    /// <summary>The offer that was last there comes first.</summary>
    protected virtual void LoadCyclingState()
    {
        CurrentOfferIndex = ResetOfferValue;
        if (AutoCooldownSeconds == 0 || OffersOfType.Count < 2 || !PromoSystem.Instance.LoadFromPromoSystemDomain<string>(CyclingStateKey, out var saved)) return;
        if (saved.Split(BeforeTime) is not [var offerId, var time] || !long.TryParse(time, out var closed)) return;
        var place = OffersOfType.FindIndex(offer => offer.Config.OfferId == offerId);
        // One place before the saved offer, because GetNextOffer moves on before anything is
        // requested: for place 2 the index becomes 1, then 2 again.
        CurrentOfferIndex = place < 0 ? 0 : place - 1;
        // Closed at 1000 with a cooldown of 60, at 1040 there are 20 seconds left; at 1100 the
        // result is -40 and the full 60 are taken.
        var left = closed + AutoCooldownSeconds - PromoSystem.Instance.CurrentTimestamp;
        ScheduleOfferCycling(left > 0 ? left : AutoCooldownSeconds);
    }

    private void ScheduleOfferCycling(float seconds)
    {
        if (OffersOfType.Count < 2 || seconds <= 0) return;
        showDisplayRoutine?.Stop();
        showDisplayRoutine = StartRoutine(Cycle(seconds));
    }

    protected virtual IEnumerator Cycle(float seconds)
    {
        yield return new WaitForRealSeconds(seconds);
        canCycle = true;
        if (HasDisplaysToShow) ShowNextOffer();
    }

    private void ShowNextOffer()
    {
        // A replacement still under way is dropped, or both would advance the index and an offer
        // would be skipped.
        removeDisplayRoutine?.Stop();
        removeDisplayRoutine = StartRoutine(ReplaceDisplay());
    }

    private IEnumerator ReplaceDisplay()
    {
        PromotionComponentManager?.RemoveDisplay(false);
        yield return new WaitUntil(() => PromotionComponentManager?.HasExitAnimationEnded != false);
        // Only after the exit animation, and before the index moves: CloseDisplay reports and
        // saves CurrentOffer, which must still be the outgoing one.
        if (IsShowingDisplay) CloseDisplay();
        GetNextOffer();
        RequestCurrentLayout();
    }
}
