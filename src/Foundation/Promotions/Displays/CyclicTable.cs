/*
 * Runs a table that shows one offer at a time and goes round through the rest. GetNextOffer, Turn
 * and ShowOffer move the index and then request layouts, which reach AddDisplayToScene through
 * ReceivedLayout or straight from the cache. There the manager brings the display on the screen
 * and the timer for the next turn starts. CanShow guards that step, and canCycleStateValue is its
 * main switch: a turn, a request or the end of a pause sets it, closing clears it. CloseDisplay
 * goes on through Rest and LoadCyclingState to the next offer that may open by itself.
 */
using System.Collections;
using Engine;

namespace Foundation.Promotions;

/// <summary>One offer of several, with arrows to the next and the previous one. It can open by itself, and turn by itself while it is open.</summary>
public partial class CyclicTable : PromotionComponent, IPromotionComponentAutoCycling, IPromotionComponentAlone
{
    /// <summary>Below 1 an open table does not turn by itself.</summary>
    [Serialized] private int secondsForOfferCycling;

    [Serialized] private Template? nextOfferArrowTemplate, previousOfferArrowTemplate;
    [Serialized] private DisplayDirection previousDisplayDirection, nextDisplayDirection;

    /// <summary>Those that still may open by themselves.</summary>
    private readonly HashSet<Offer> autoDisplays = [];

    /// <summary>
    /// One handle serves both the pause before an opening and the wait between turns, so starting
    /// either ends the other.
    /// </summary>
    private RoutineHandle? showDisplayRoutine;
    /// <summary>
    /// While closing is true, CloseDisplay does not enter itself, and LoadCyclingState goes on to
    /// the next offer on its own.
    /// </summary>
    private bool canCycleStateValue, closing;
    private DisplayDirection currentDirection;

    public override int NumberOfDisplays => -1;

    public override bool CanShow => (ShowsAutoDisplays || secondsForOfferCycling > 0) && CanCycle && HasDisplaysToShow && IsAllowedToShow;

    internal SceneObject? NextOfferArrow { get; private set; }

    internal SceneObject? PreviousOfferArrow { get; private set; }

    protected virtual bool CanCycle => canCycleStateValue || IsCurrentOfferTriggered;

    private IPromotionCyclicTableComponentManager? PromotionComponentManager => ComponentManager as IPromotionCyclicTableComponentManager;

    private Offer? FirstAutoDisplay => OffersOfType.Find(autoDisplays.Contains);

    /// <summary>
    /// LoadCyclingState needs the filled autoDisplays, and GetNextOffer needs the
    /// IsCurrentDisplayAuto it sets to choose where to start.
    /// </summary>
    public override void OnRegister(List<Offer> offers)
    {
        base.OnRegister(offers);
        UpdateAutoDisplays();
        MakeArrows();
        LoadCyclingState();
        GetNextOffer();
    }

    public override void OnOfferIsReady(Offer offer, List<Offer> offers)
    {
        base.OnOfferIsReady(offer, offers);
        UpdateAutoDisplays();
        UpdateArrowsAndDots();
        if (IsShowingDisplay) return;
        // The table may have been there before its offers.
        if (ShowsAutoDisplays) LoadCyclingState();
        RequestSurroundingOffersAssets();
    }

    public override void OnOfferDeactivated(Offer offer)
    {
        if (!OffersOfType.Contains(offer)) return;
        // Closed while the offer is still the current one: without a current offer CloseDisplay
        // returns at once and sends no dismissed event.
        if (offer == CurrentOffer) CloseDisplay();
        RemoveOffer(offer);
        autoDisplays.Remove(offer);
        UpdateArrowsAndDots();
    }

    /// <summary>Somebody asks for it: no pause counts.</summary>
    public override bool ShowOffer(Offer offer)
    {
        DisplayGenerationType = PromoAnalytics.DisplayGenerationType.Manual;
        if (!OffersOfType.Contains(offer)) return false;
        showDisplayRoutine?.Stop();
        IsCurrentDisplayAuto = false;
        CurrentOfferIndex = OffersOfType.IndexOf(offer);
        // Set before the request, since a cached layout reaches AddDisplayToScene within that
        // call, and CanShow is asked there.
        canCycleStateValue = true;
        RequestSurroundingOffersAssets();
        return true;
    }

    public override void CloseDisplay()
    {
        if (closing || CurrentOffer is not { } offer || !IsShowingDisplay) return;
        closing = true;
        try
        {
            // The closed offer leaves the set before Rest, or LoadCyclingState could find it first
            // and open it again.
            autoDisplays.Remove(offer);
            IsCurrentDisplayAuto = autoDisplays.Count > 0;
            SendGotDismissedEvents();
            showDisplayRoutine?.Stop();
            CurrentOfferIndex = ResetOfferValue;
            CurrentDisplayObject = null;
            PromotionComponentManager?.RemoveTable();
            Rest();
        }
        finally
        {
            closing = false;
        }
        PromoManager.LayoutDelegate.RefreshPromotionComponents();
    }

    public override void Refresh()
    {
        if (IsShowingDisplay || IsDisabling) return;
        if (ShowsAutoDisplays) LoadCyclingState();
        if (HasOfferInQueue && CanShow) RequestCurrentLayout();
    }

    public void ShowNextOffer()
    {
        Turn(nextDisplayDirection, 1);
        PromotionComponentManager?.OnNextOfferButtonClick();
    }

    public void ShowPreviousOffer()
    {
        Turn(previousDisplayDirection, -1);
        PromotionComponentManager?.OnPreviousOfferButtonClick();
    }

    protected override void OnActivated()
    {
        DisplayGenerationType = PromoAnalytics.DisplayGenerationType.Auto;
        base.OnActivated();
    }

    protected override void Leave()
    {
        canCycleStateValue = false;
        showDisplayRoutine?.Stop();
        // Closing needs the current offer and lets the manager take out arrows and dots, so these
        // are dropped only afterwards.
        base.Leave();
        DestroyDots();
        NextOfferArrow?.Destroy();
        PreviousOfferArrow?.Destroy();
        (NextOfferArrow, PreviousOfferArrow) = (null, null);
        CurrentOfferIndex = ResetOfferValue;
    }

    /// <summary>
    /// Without a current offer the index is -1 after a close, and adding 1 gives the first offer.
    /// When B at 1 is removed from A, B, C, the index stands at 0, so adding 1 leads to C.
    /// </summary>
    protected override void GetNextOffer()
    {
        if (CurrentOffer is not null) MoveBy(1);
        else CurrentOfferIndex = IsCurrentDisplayAuto && FirstAutoDisplay is { } first ? OffersOfType.IndexOf(first) : CurrentOfferIndex + 1;
        RequestSurroundingOffersAssets();
    }

    protected override void ReceivedLayout(Template? template, string offerId, DisplayType displayType)
    {
        // A neighbour's template stops here, too: its layout is made only once it is current and
        // requested again.
        if (template is null || CurrentOffer is not { } offer || offer.Config.OfferId != offerId) return;
        var layout = MakeLayout(template, offer);
        if (CanShow) AddDisplayToScene(layout, offerId);
        else HasOfferInQueue = true;
    }

    protected override void AddDisplayToScene(SceneObject display, string offerId)
    {
        // Cached neighbours come here as well and are turned away by their id.
        if (CurrentOffer?.Config.OfferId != offerId || display == CurrentDisplayObject || !CanShow) return;
        HasOfferInQueue = PromotionComponentManager is null;
        // Makes the dots panel if need be, before the manager places it in SwitchDisplay.
        UpdateArrowsAndDots();
        if (PromotionComponentManager?.SwitchDisplay(display, currentDirection) != true) return;
        CurrentDisplayObject = display;
        SetOfferDisplayed();
        StartTimer(secondsForOfferCycling);
    }

    private void Turn(DisplayDirection direction, int step)
    {
        if (!HasDisplaysToShow) return;
        (canCycleStateValue, currentDirection) = (true, direction);
        MoveBy(step);
        RequestSurroundingOffersAssets();
        DisplayGenerationType = PromoAnalytics.DisplayGenerationType.Cycle;
        if (CurrentOffer is { } offer)
            PromoAnalytics.SendClickEvent(PromoAnalytics.InteractionType.Cycle, offer.Config, GetMainDisplayType(false).GetName(), DisplayGenerationType);
    }

    private void MoveBy(int step)
    {
        if (CurrentOffer is { } former)
        {
            // Both steps need the former offer, so the index moves last. Its setter goes round:
            // with three offers, 2 + 1 gives 0 and 0 - 1 gives 2.
            SendGotDismissedEvents();
            autoDisplays.Remove(former);
        }
        CurrentOfferIndex += step;
    }

    /// <summary>The neighbours only load, so that they are there when the player turns. A table with a single offer shows nothing.</summary>
    private void RequestSurroundingOffersAssets()
    {
        if (CurrentOffer is null || OffersOfType.Count < 2) return;
        var (place, count) = (CurrentOfferIndex, OffersOfType.Count);
        // Adding count keeps the left neighbour from going below zero: at 0 of 5 the places are 0,
        // 4, 1. With two offers both neighbours are the same one, and Distinct asks for it once.
        foreach (var near in new[] { place, (place + count - 1) % count, (place + 1) % count }.Distinct()) RequestLayout(OffersOfType[near]);
    }

    private void UpdateAutoDisplays()
    {
        autoDisplays.Clear();
        if (ShowsAutoDisplays) autoDisplays.UnionWith(OffersOfType.Where(offer => offer.IsAutoDisplay(GetMainDisplayType(false), offer == CurrentOffer)));
    }

    /// <summary>Nothing is shown any more: the next offer opens by itself after a pause, a triggered one at once.</summary>
    private void Rest()
    {
        canCycleStateValue = false;
        // Saved first, so that LeftOfPause counts from this closing and not from an earlier one.
        SaveCyclingState();
        if (!IsDisabling) LoadCyclingState();
    }

    protected virtual void SaveCyclingState() => BeginPause();

    protected virtual void LoadCyclingState()
    {
        canCycleStateValue = false;
        if (FirstAutoDisplay is not { } first) return;
        IsCurrentDisplayAuto = true;
        // With a cooldown of 30 seconds and a closing 10 seconds ago, the timer runs for the 20
        // that are left.
        if (first.Config.OfferType != OfferType.Triggered && LeftOfPause is > 0 and var left)
        {
            StartTimer(left);
            return;
        }
        canCycleStateValue = true;
        if (closing) GetNextOffer();
    }

    private void StartTimer(float seconds)
    {
        showDisplayRoutine?.Stop();
        // Below one second no new timer starts, but a running one has been stopped all the same.
        if (seconds >= 1) showDisplayRoutine = StartRoutine(Cycle(seconds));
    }

    /// <summary>
    /// Waits only once; AddDisplayToScene starts the timer for the following turn.
    /// </summary>
    protected virtual IEnumerator Cycle(float seconds)
    {
        yield return new WaitForRealSeconds(seconds);
        canCycleStateValue = true;
        if (OffersOfType.Count < 2) yield break;
        currentDirection = nextDisplayDirection;
        if (HasOfferInQueue) RequestCurrentLayout();
        else GetNextOffer();
    }

    private void MakeArrows()
    {
        if (nextOfferArrowTemplate is null || previousOfferArrowTemplate is null) return;
        NextOfferArrow = MakeArrow(nextOfferArrowTemplate, ShowNextOffer);
        PreviousOfferArrow = MakeArrow(previousOfferArrowTemplate, ShowPreviousOffer);
        UpdateArrowsAndDots();
    }

    /// <summary>
    /// The arrow has no parent yet; the manager puts it in its place when the table opens.
    /// </summary>
    private static SceneObject MakeArrow(Template template, Action onPress)
    {
        var arrow = template.Copy();
        (arrow.GetComponent<Button>() ?? arrow.AddComponent<Button>()).Clicked += onPress;
        return arrow;
    }

    private void UpdateArrowsAndDots()
    {
        var canTurn = CurrentOffer is not null && OffersOfType.Count > 1;
        NextOfferArrow?.SetActive(canTurn);
        PreviousOfferArrow?.SetActive(canTurn);
        UpdateDots();
    }
}
