/*
 * Shows the shop's offers as a virtual list, registered with PromoManager while it is active, and
 * built and scrolled by ShopManager. Data holds the items; CreateHolder makes the objects for an
 * index, MayReuse decides whether existing ones will do, and UpdateHolder has them filled. The
 * segments keep index ranges into Data, by which sections are found for scrolling and backgrounds
 * are placed. Offers that end or cannot be shown go through RemoveOffer, which keeps Data,
 * segments and registeredOffers in step.
 */
using Engine;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>The shop's list: all offers of its display types, section by section.</summary>
public sealed partial class ShopDisplayComponent : VirtualList<ListParameters, ShopViewsHolder>, IPromotionComponent
{
    /// <summary>In the order of the list.</summary>
    private readonly List<SegmentInformation> segments = [];

    [Serialized] private DisplayType[] displayTypes = [];

    /// <summary>Under whose name all of them are counted.</summary>
    [Serialized] private DisplayType analyticsDisplayType;

    [Serialized] private string promotionComponentName = "", promotionComponentFamily = "";
    [Serialized] private int numberOfDisplays = -1;
    [Serialized] private bool showsAutoDisplays;
    [Serialized] private TernaryBoolean sendAnalyticsEvents = TernaryBoolean.Yes;
    [Serialized] private TernaryBoolean keepInFocusIfDeactivatedWhileOnFocus = TernaryBoolean.Yes;

    /// <summary>Empty as well when another list has the display types already.</summary>
    private List<Offer> registeredOffers = [];

    /// <summary>
    /// The section last announced or scrolled to; null before the first. It keeps
    /// OnFocusedSectionChanged from being raised twice in a row for the same one.
    /// </summary>
    private DisplayType? focusedDisplayTypeTab;

    /// <summary>Another section has come into view.</summary>
    public event Action<DisplayType>? OnFocusedSectionChanged;

    /// <summary>The last offer of a section has gone.</summary>
    public event Action<DisplayType>? OnSectionRemoved;

    public string PromotionComponentName => promotionComponentName;
    public string PromotionComponentFamily => promotionComponentFamily;
    public TernaryBoolean SendAnalyticsEvents => sendAnalyticsEvents;
    public TernaryBoolean KeepInFocusIfDeactivatedWhileOnFocus => keepInFocusIfDeactivatedWhileOnFocus;

    /// <summary>What the player has seen last, or pressed.</summary>
    public Offer? CurrentOffer { get; private set; }

    public DisplayType CurrentDisplayType { get; private set; }

    public PromoAnalytics.DisplayGenerationType DisplayGenerationType => PromoAnalytics.DisplayGenerationType.Manual;
    public DisplayType[] DisplayTypes => displayTypes;
    public bool ShowsAutoDisplays => showsAutoDisplays;
    public int NumberOfDisplays => numberOfDisplays;
    public bool IsShowingDisplay => true;

    public bool ShouldSendAnalyticsEvents =>
        (CurrentOffer?.GetDisplay(CurrentDisplayType)?.SendAnalyticsEvents ?? TernaryBoolean.Default).Or(SendAnalyticsEvents == TernaryBoolean.Yes);

    /// <summary>The items; what comes or goes here does so on the screen.</summary>
    public ListData<ShopModel> Data { get; }

    public ShopDisplayComponent() => Data = new ListData<ShopModel>(InsertItems, RemoveItems);

    /// <summary>After a time off the screen, some of its offers may have ended.</summary>
    public void OnRegister(List<Offer> offers)
    {
        // Copied first, since RemoveOffer takes from registeredOffers while this runs over it.
        foreach (var gone in registeredOffers.Except(offers).ToArray()) RemoveOffer(gone);
        // Kept, not copied: RemoveOffer later takes offers out of this same list.
        registeredOffers = offers;
    }

    /// <summary>It comes with the next visit: an open shop does not change under the player's finger.</summary>
    public void OnOfferIsReady(Offer offer, List<Offer> offers) { }

    public bool OfferMeetsRequirementsToShow(Offer offer) => true;

    public bool ShowOffer(Offer offer) => false;

    public DisplayType GetMainDisplayType(bool isAnalyticsDisplayType) => isAnalyticsDisplayType ? analyticsDisplayType : CurrentDisplayType;

    public void CloseDisplay() => CurrentOffer?.SendGotDismissedEvents(CurrentDisplayType.GetName());

    void IPromotionComponent.Refresh() { }

    public void UpdateCurrentOfferAndDisplayType(Offer offer, DisplayType displayType) => (CurrentOffer, CurrentDisplayType) = (offer, displayType);

    public void SetOfferShownAndSendAnalytics(Offer offer, DisplayType displayType)
    {
        if (offer.GetDisplay(displayType) is { } display) display.Shown = true;
        UpdateCurrentOfferAndDisplayType(offer, displayType);
        // ShouldSendAnalyticsEvents reads the current offer and display type, so they are set
        // before it is asked.
        if (ShouldSendAnalyticsEvents) PromoAnalytics.SendImpressionEvent(offer.Config, analyticsDisplayType.GetName(), DisplayGenerationType);
    }

    /// <summary>Tells when another section lies at this part of the view.</summary>
    public void CalculateCurrentSection(float viewPart)
    {
        // Nothing is told while IsTravelling holds, so the sections passed on the way to a pressed
        // tab do not switch the tabs.
        if (IsTravelling || HolderNearest(viewPart, Horizontal ? 0 : 1)?.ShopModel.DisplayType is not { } displayType || displayType == focusedDisplayTypeTab) return;
        focusedDisplayTypeTab = displayType;
        OnFocusedSectionChanged?.Invoke(displayType);
    }

    /// <summary>Brings a section, one of its segments or an offer into view: in the middle, when it has room there.</summary>
    /// <param name="segmentId">Negative: the whole section.</param>
    public void RedirectToShopSection(DisplayType displayType, int segmentId, Offer? offer, bool skipAnimation, float duration)
    {
        var section = segments.FindAll(segment => segment.DisplayType == displayType);
        if (section.Count == 0) return;
        // Clamped to the segments that still stand: of 3, -1 gives the first and 5 the third. It
        // counts places in the section, not SegmentId values.
        var start = section[Math.Clamp(segmentId, 0, section.Count - 1)];
        var target = PlaceOf(offer, start.StartingIndex) ?? MiddleOf(start.StartingIndex, model => segmentId < 0 ? model.DisplayType == displayType : start.Holds(model));
        if (skipAnimation)
        {
            ScrollTo(target.Item, target.ViewPart, target.ItemPart);
            return;
        }
        // ShopManager.ScrollToSection switches the tab itself, so arriving need not announce the
        // section again. A jump without animation leaves this as it was, and the next
        // CalculateCurrentSection can announce the section.
        focusedDisplayTypeTab = displayType;
        ScrollTo(target.Item, target.ViewPart, target.ItemPart, duration);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        PromoManager.RegisterDisplayComponent(this);
    }

    protected override void OnDeactivated()
    {
        PromoManager.UnregisterDisplayComponent(this);
        base.OnDeactivated();
    }

    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        foreach (var segment in segments)
        {
            if (segment.SegmentBackground is not { } background) continue;
            var start = StartOf(segment.StartingIndex);
            // Place within the view, then length. With an inset of -300, a first item at 400 and a
            // last one at 900 that is 100 long, the background lies at 100 and is 600 long.
            // LastIndex has to be valid in Data, so removals must be followed by UpdateSegments.
            background.UpdatePosition(InsetFromStart + start, StartOf(segment.LastIndex) + Data[segment.LastIndex].GetTemplateLength() - start, ViewLength, Horizontal);
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        foreach (var model in Data) model.UnloadAssets();
        CloseDisplay();
    }

    protected override ShopViewsHolder CreateHolder(int index)
    {
        ShopViewsHolder holder = Data[index] switch
        {
            SimpleLayoutModel simple => new SimpleLayoutViewsHolder(simple, this),
            GridLayoutModel grid => new GridLayoutViewsHolder(grid, this),
            var other => new ShopViewsHolder(other),
        };
        holder.Create(Data[index].Template, Content!, index);
        return holder;
    }

    protected override bool MayReuse(ShopViewsHolder holder, int index) => holder.CanPresent(Data[index]);

    protected override void UpdateHolder(ShopViewsHolder holder)
    {
        holder.UpdateViewsHolder(Data[holder.ItemIndex]);
        if (holder is PromoViewsHolder offers) Fill(offers).Forget();
    }

    protected override void CollectItemSizes(ListChange change, int count, int index, ItemSizes sizes)
    {
        // Only new items are measured here; later changes of length go through ResizeItem.
        if (change != ListChange.Insert) return;
        for (var i = index; i < index + count; i++) sizes[i] = Data[i].GetTemplateLength();
    }

    /// <summary>An item of which nothing can be shown leaves no hole.</summary>
    private async Task Fill(PromoViewsHolder holder)
    {
        // The holder may be given another item during the await; the kept model tells whether the
        // failure still concerns it.
        var model = holder.ShopModel;
        await holder.ProcessPromotions();
        if (!holder.HasFailed || holder.ShopModel != model) return;
        // Fill can still be running inside UpdateHolder when the promotions end at once, so the
        // list is altered a frame later.
        await Wait.NextFrame(DestroyedToken);
        foreach (var pair in model.Offers.ToArray()) RemoveOffer(pair.Offer);
    }

    private (int Item, float ViewPart, float ItemPart)? PlaceOf(Offer? offer, int start)
    {
        // Searches up to the end of Data, beyond the section too. A null offer gives null, and the
        // caller falls back to MiddleOf.
        for (var i = start; offer is not null && i < Data.Count; i++)
            if (Data[i].Offers.Any(pair => pair.Offer == offer)) return (i, 0.5f, 0.5f);
        return null;
    }

    private (int Item, float ViewPart, float ItemPart) MiddleOf(int start, Func<ShopModel, bool> belongs)
    {
        var lengths = Data.Skip(start).TakeWhile(belongs).Select(model => model.GetTemplateLength()).ToArray();
        var half = lengths.Sum() / 2;
        // A section that fills the view or more is shown from its beginning, as centring would
        // push its first items out.
        if (half * 2 >= ViewLength) return (start, 0, 0);
        var (item, total) = (0, lengths[0]);
        while (total <= half && item + 1 < lengths.Length) total += lengths[++item];
        // The last value is where the middle falls within the item. Lengths 100 and 300 have their
        // middle at 200: the loop stops at the second with a total of 400, and (300 - 200) / 300
        // lies a third into that item. A length of 0 would divide by zero.
        return (start + item, 0.5f, lengths[item] > 0 ? (lengths[item] - (total - half)) / lengths[item] : 0);
    }
}
