/*
 * Runs a display that holds one offer at a time. An offer becomes current, its layout is
 * requested, ReceivedLayout starts the wait for its pictures, and AddDisplayToScene puts it on the
 * screen. CloseDisplay lets the offer go and starts the pause, after which Cycle calls GoOn for
 * the next. CurrentOfferIndex, HasOfferInQueue and canCycleStateValue carry the state between
 * these steps; whatever cannot open yet is postponed until Refresh or the end of the pause.
 */
using System.Collections;
using Engine;

namespace Foundation.Promotions;

/// <summary>Shows one offer at a time. Some open by themselves, with a pause between them; triggered ones open at once.</summary>
public class SingleDisplayComponent : PromotionComponent, IPromotionComponentAutoCycling, IPromotionComponentAlone
{
    /// <summary>
    /// The one running pause, or null. StartCycleRoutine stops the old one first, so two pauses
    /// never run side by side.
    /// </summary>
    private RoutineHandle? showDisplayRoutine;

    /// <summary>The pause is over.</summary>
    private bool canCycleStateValue;

    /// <summary>
    /// True while CloseDisplay works. It stops a nested CloseDisplay, and keeps Refresh, which
    /// CloseDisplay itself sets off, from requesting the next offer too early.
    /// </summary>
    private bool closingDisplay;

    public override int NumberOfDisplays => -1;

    /// <summary>
    /// The pause holds back only displays that open by themselves: after ShowOffer,
    /// IsCurrentDisplayAuto is false and the first condition holds even during a pause.
    /// </summary>
    public override bool CanShow => (CanCycle || !IsCurrentDisplayAuto) && HasDisplaysToShow && IsAllowedToShow;

    /// <summary>
    /// Null when the manager is of another kind; ShowDisplay then returns false and nothing opens.
    /// </summary>
    protected IPromotionComponentManager? PromotionComponentManager => ComponentManager as IPromotionComponentManager;

    protected virtual bool CanCycle => canCycleStateValue || IsCurrentOfferTriggered;

    /// <summary>Only what opens by itself, and each once.</summary>
    public override bool OfferMeetsRequirementsToShow(Offer offer) => offer.IsAutoDisplay(GetMainDisplayType(false), offer == CurrentOffer);

    public override void OnRegister(List<Offer> offers)
    {
        // The state of the pause must be known before GetNextOffer asks CanCycle.
        LoadCyclingState();
        base.OnRegister(offers);
        GetNextOffer();
    }

    public override void OnOfferIsReady(Offer offer, List<Offer> offers)
    {
        // The count tells whether the base method took the offer in. Only a newly added triggered
        // offer, with no other one current, cuts the pause short.
        var count = OffersOfType.Count;
        base.OnOfferIsReady(offer, offers);
        if (OffersOfType.Count == count || offer.Config.OfferType != OfferType.Triggered || CurrentOffer is not null) return;
        StopShowDisplayRoutine();
        canCycleStateValue = true;
        GetNextOffer();
    }

    public override void OnOfferDeactivated(Offer offer)
    {
        if (!OffersOfType.Contains(offer)) return;
        if (offer == CurrentOffer && IsShowingDisplay)
        {
            // RemoveOffer is not needed on this path, as CloseDisplay does it through LetGo.
            CloseDisplay();
            return;
        }
        RemoveOffer(offer);
        // Its layout was still on the way.
        if (CurrentOffer is null) GoOn();
    }

    /// <summary>Somebody asks for it: no pause counts.</summary>
    public override bool ShowOffer(Offer offer)
    {
        (IsCurrentDisplayAuto, DisplayGenerationType, canCycleStateValue) = (false, PromoAnalytics.DisplayGenerationType.Manual, false);
        // Otherwise the end of a running pause would call GoOn and put the first offer in place of
        // the one asked for.
        StopShowDisplayRoutine();
        // An offer that OfferMeetsRequirementsToShow would refuse can still be asked for, so it
        // may have to be added here.
        if (!OffersOfType.Contains(offer)) OffersOfType.Add(offer);
        CurrentOfferIndex = OffersOfType.IndexOf(offer);
        RequestCurrentLayout();
        return true;
    }

    public override void CloseDisplay()
    {
        if (closingDisplay || !IsShowingDisplay) return;
        closingDisplay = true;
        try
        {
            // The display goes first, while CurrentOffer is still set: LetGo needs the offer, and
            // UnloadInfoOnDisplayClosed resets the index only afterwards.
            RemoveDisplay(false);
            if (CurrentOffer is { } offer) LetGo(offer);
            IsCurrentDisplayAuto = ShowsAutoDisplays;
            if (ShowsAutoDisplays)
            {
                // The pause is recorded before the others refresh, since Refresh on this component
                // reads it back through LoadCyclingState.
                SaveCyclingState();
                canCycleStateValue = false;
                if (!IsDisabling) StartCycleRoutine(AutoCooldownSeconds);
            }
            UnloadInfoOnDisplayClosed();
            PromoManager.LayoutDelegate.RefreshPromotionComponents();
            // A triggered offer at the front does not sit out the pause: this call replaces the
            // routine started above with one of zero seconds.
            if (!IsDisabling && OffersOfType is [{ Config.OfferType: OfferType.Triggered }, ..]) StartCycleRoutine(0);
        }
        finally
        {
            // Reset even if a step above throws; otherwise the display could not be closed again.
            closingDisplay = false;
        }
    }

    public override void Refresh()
    {
        if (ShowsAutoDisplays) LoadCyclingState();
        // Goes on only if an offer was postponed, none is current and the pause allows it.
        if (HasOfferInQueue && CurrentOffer is null && !closingDisplay && CanCycle && CanShow) GoOn();
    }

    protected override void OnActivated()
    {
        DisplayGenerationType = PromoAnalytics.DisplayGenerationType.Auto;
        base.OnActivated();
    }

    protected override void Leave()
    {
        StopShowDisplayRoutine();
        // A shown offer keeps its index, because CloseDisplay needs CurrentOffer to let it go.
        if (!IsShowingDisplay) CurrentOfferIndex = ResetOfferValue;
        base.Leave();
    }

    protected override void GetNextOffer()
    {
        if (CurrentOffer is not null) return;
        // The first offer is made current before CanCycle is read, because a triggered current
        // offer makes CanCycle true without a finished pause.
        CurrentOfferIndex = 0;
        if (CanCycle) RequestCurrentLayout();
        else Postpone();
    }

    protected override void ReceivedLayout(Template? template, string offerId, DisplayType displayType)
    {
        // Layouts arrive later, when another offer may be current. An answer for any other offer
        // is ignored.
        if (CurrentOffer is not { } offer || offer.Config.OfferId != offerId) return;
        if (template is null) Drop(offer);
        else StartRoutine(WaitForAssetsToLoad(template, offer));
    }

    protected override void AddDisplayToScene(SceneObject display, string offerId)
    {
        if (IsShowingDisplay || CurrentOffer is not { } offer || offer.Config.OfferId != offerId) return;
        var isAskedFor = DisplayGenerationType == PromoAnalytics.DisplayGenerationType.Manual;
        // Checked again, because loading took time and Drop goes on without looking at the pause.
        // A display asked for passes without CanCycle.
        if (!CanShow || !(CanCycle || isAskedFor))
        {
            Postpone();
            return;
        }
        if (!ShowDisplay(display, offerId)) return;
        CurrentDisplayObject = display;
        // From here on the type follows the offer's own config, even if ShowOffer had set Manual.
        DisplayGenerationType = offer.Config.IsAuto ? PromoAnalytics.DisplayGenerationType.Auto : PromoAnalytics.DisplayGenerationType.Manual;
        offer.EnableDismissTrigger();
        SetOfferDisplayed();
        // LetGo clears these pending events under the same type name when the display closes.
        offer.SavePendingDismissEventsDisplayType(GetMainDisplayType(false).GetName());
    }

    /// <returns>Whether it is on the screen now.</returns>
    protected virtual bool ShowDisplay(SceneObject layoutObject, string offerId) => PromotionComponentManager?.ShowDisplay(layoutObject) == true;

    protected virtual void RemoveDisplay(bool forceExit) => PromotionComponentManager?.RemoveDisplay(false);

    protected virtual void UnloadInfoOnDisplayClosed()
    {
        if (CurrentDisplayObject.Exists()) CurrentDisplayObject.Destroy();
        CurrentDisplayObject = null;
        CurrentOfferIndex = ResetOfferValue;
    }

    protected virtual void SaveCyclingState() => BeginPause();

    protected virtual void LoadCyclingState()
    {
        // With 12 seconds left, Cycle waits those 12 and then sets the flag; with nothing left the
        // flag is set at once.
        if (!ShowsAutoDisplays) canCycleStateValue = false;
        else if (LeftOfPause is > 0 and var left) StartCycleRoutine(left);
        else canCycleStateValue = true;
    }

    protected virtual IEnumerator Cycle(float seconds)
    {
        yield return new WaitForRealSeconds(seconds);
        // The routine is ending by itself, so its handle is dropped before GoOn.
        showDisplayRoutine = null;
        canCycleStateValue = true;
        GoOn();
    }

    private void StartCycleRoutine(float seconds)
    {
        StopShowDisplayRoutine();
        showDisplayRoutine = StartRoutine(Cycle(seconds));
    }

    private void StopShowDisplayRoutine()
    {
        showDisplayRoutine?.Stop();
        showDisplayRoutine = null;
    }

    private void Postpone()
    {
        // With no current offer and the flag set, Refresh can pick the queue up again.
        CurrentOfferIndex = ResetOfferValue;
        HasOfferInQueue = true;
    }

    private void GoOn()
    {
        // With nothing left to show the state stays as it is. This also ends a run of Drop calls
        // when layout after layout fails.
        if (!HasDisplaysToShow) return;
        CurrentOfferIndex = 0;
        HasOfferInQueue = false;
        RequestCurrentLayout();
    }

    private void LetGo(Offer offer)
    {
        var type = GetMainDisplayType(false);
        offer.ActivatePopUpTriggerAndDeactivateDismissTrigger();
        offer.ClearPendingDismissEventsForDisplayType(type.GetName());
        SendGotDismissedEvents();
        RemoveOffer(offer);
        offer.UnloadOfferLayoutForDisplay(type, isBlocked: false);
    }

    /// <summary>What cannot be shown must not hold up those behind it.</summary>
    private void Drop(Offer offer)
    {
        RemoveOffer(offer);
        GoOn();
    }

    private IEnumerator WaitForAssetsToLoad(Template template, Offer offer)
    {
        var layout = MakeLayout(template, offer);
        var set = layout.GetComponentInChildren<PromoSetComponent>(includeInactive: true);
        // A failed or destroyed set ends the wait too, or the routine would never finish. A layout
        // without a set is shown without waiting.
        if (set is not null) yield return new WaitUntil(() => set.SetIsReady || set.HasFailed || set.IsDestroyed);
        // During the wait the offer may have been deactivated or replaced, or the layout
        // destroyed.
        if (CurrentOffer != offer || layout.IsDestroyed) yield break;
        if (set is { HasFailed: true }) Drop(offer);
        else AddDisplayToScene(layout, offer.Config.OfferId);
    }
}
