using System.Globalization;
using System.Numerics;
using Engine;

namespace Foundation.Promotions;

/// <summary>
/// A place on the screen that shows offers, one at a time: keeps those that it was given, loads their layouts, and tells who was seen.
/// When an offer opens, and how it comes on the screen, is for those who derive from it.
/// </summary>
public abstract class PromotionComponent : Component, IPromotionComponent
{
    /// <summary>Special places for <see cref="CurrentOfferIndex"/>: the one before the first, which is the last, and none.</summary>
    protected const int GetPreviousOfferValue = -1, ResetOfferValue = -2;

    private readonly Dictionary<string, SceneObject> offerIdToTemplate = [];

    [Serialized] private DisplayType[] displayTypes = [];
    [Serialized] private string promotionComponentName = "";
    [Serialized] private string promotionComponentFamily = "";
    [Serialized] private int numberOfDisplays = -1;
    [Serialized] private uint autoCooldownSeconds;
    [Serialized] private Template? exitButtonTemplate;
    [Serialized] private bool showsAutoDisplays;
    [Serialized] private TernaryBoolean sendAnalyticsEvents = TernaryBoolean.Yes;
    [Serialized] private TernaryBoolean keepInFocusIfDeactivatedWhileOnFocus = TernaryBoolean.No;

    private int currentOfferIndex = -1;

    /// <summary>The first one chooses the display of each offer.</summary>
    public DisplayType[] DisplayTypes => displayTypes;

    public virtual int NumberOfDisplays => numberOfDisplays;
    public virtual bool ShowsAutoDisplays => showsAutoDisplays;
    public virtual TernaryBoolean SendAnalyticsEvents => sendAnalyticsEvents;
    public virtual TernaryBoolean KeepInFocusIfDeactivatedWhileOnFocus => keepInFocusIfDeactivatedWhileOnFocus;
    public virtual string PromotionComponentName => promotionComponentName;
    public virtual string PromotionComponentFamily => promotionComponentFamily;

    public PromoAnalytics.DisplayGenerationType DisplayGenerationType { get; protected set; }

    /// <summary>Its offers, in the order in which they were given.</summary>
    public List<Offer> OffersOfType { get; private set; } = [];

    public Offer? CurrentOffer { get; private set; }

    /// <summary>Goes round at both ends; anything below -1 means none.</summary>
    public int CurrentOfferIndex
    {
        get => currentOfferIndex;
        set
        {
            var count = OffersOfType.Count;
            if (count == 0 || value < GetPreviousOfferValue) currentOfferIndex = -1;
            else if (value == GetPreviousOfferValue) currentOfferIndex = count - 1;
            else currentOfferIndex = value < count ? value : 0;
            CurrentOffer = currentOfferIndex < 0 ? null : OffersOfType[currentOfferIndex];
        }
    }

    public bool HasDisplaysToShow => OffersOfType.Count > 0;

    public bool IsShowingDisplay => CurrentDisplayObject.Exists();

    public virtual bool CanShow => HasDisplaysToShow;

    public bool ShouldSendAnalyticsEvents => (CurrentDisplay?.SendAnalyticsEvents ?? TernaryBoolean.Default).Or(SendAnalyticsEvents == TernaryBoolean.Yes);

    /// <summary>The offer stays until its display is closed, even if it ends meanwhile.</summary>
    public bool ShouldKeepInFocusIfDeactivatedWhileOnFocus =>
        (CurrentDisplay?.KeepInFocusIfDeactivatedWhileOnFocus ?? TernaryBoolean.Default).Or(KeepInFocusIfDeactivatedWhileOnFocus == TernaryBoolean.Yes);

    /// <summary>Between two offers that open by themselves.</summary>
    protected uint AutoCooldownSeconds => autoCooldownSeconds;

    /// <summary>It opened by itself.</summary>
    protected bool IsCurrentDisplayAuto { get; set; }

    /// <summary>A layout was ready when nothing could be shown.</summary>
    protected bool HasOfferInQueue { get; set; }

    /// <summary>On the screen.</summary>
    protected SceneObject? CurrentDisplayObject { get; set; }

    /// <summary>The component is on its way out.</summary>
    protected bool IsDisabling { get; private set; }

    protected IGenericPromotionComponentManager? ComponentManager { get; private set; }

    /// <summary>Under which it remembers when it last showed something; components of a family share it.</summary>
    protected string CyclingStateKey => PromotionComponentFamily == "" ? PromotionComponentName : PromotionComponentFamily;

    /// <summary>Seconds of the pause between two offers that are still to come, also after a restart.</summary>
    protected long LeftOfPause =>
        PromoSystem.Instance.LoadFromPromoSystemDomain<string>(CyclingStateKey, out var saved) && long.TryParse(saved, out var closed)
            ? Math.Max(0, closed + AutoCooldownSeconds - PromoSystem.Instance.CurrentTimestamp)
            : 0;

    protected bool IsCurrentOfferTriggered => CurrentOffer?.Config.OfferType == OfferType.Triggered;

    protected bool IsAllowedToShow => PromoManager.LayoutDelegate.CanShowPromotionDisplayForComponent(this);

    private PromotionDisplay? CurrentDisplay => CurrentOffer?.GetDisplay(MainDisplayType);

    private DisplayType MainDisplayType => GetMainDisplayType(false);

    public virtual DisplayType GetMainDisplayType(bool isAnalyticsDisplayType) =>
        displayTypes.Length > 0 ? displayTypes[0] : throw new InvalidOperationException($"\"{Owner.Path}\": {GetType().Name} needs a display type.");

    public virtual bool OfferMeetsRequirementsToShow(Offer offer) => offer.GetDisplay(MainDisplayType) is not null;

    public virtual void OnRegister(List<Offer> offers)
    {
        var former = currentOfferIndex;
        OffersOfType = offers.FindAll(offer => offer.GetDisplay(MainDisplayType) is not null);
        if (CurrentOffer is null) return;
        var place = OffersOfType.IndexOf(CurrentOffer);
        CurrentOfferIndex = place >= 0 ? place : former < OffersOfType.Count ? former : 0;
    }

    public virtual void OnOfferIsReady(Offer offer, List<Offer> offers)
    {
        if (!OfferMeetsRequirementsToShow(offer)) return;
        TakeOffers(offers);
        if (!OffersOfType.Contains(offer)) return;
        if (CurrentOffer is null) GetNextOffer();
        else if (ShouldFetchAssetForOffer(OffersOfType.IndexOf(offer))) RequestLayout(offer);
    }

    public abstract void OnOfferDeactivated(Offer offer);

    /// <summary>The promotions begin anew: what it had is no offer any more.</summary>
    public virtual void OnPromotionSystemLoad()
    {
        Disable();
        OffersOfType = [];
        CurrentOfferIndex = ResetOfferValue;
    }

    public virtual bool ShowOffer(Offer offer)
    {
        IsCurrentDisplayAuto = false;
        return true;
    }

    public abstract void CloseDisplay();

    public virtual void Refresh()
    {
        if (!IsShowingDisplay && CurrentOffer is not null && IsAllowedToShow) RequestCurrentLayout();
    }

    /// <summary>For the buttons that close: whoever calls it closes the display, too.</summary>
    public void OnBackButtonPress()
    {
        if (CurrentOffer is { } offer)
            PromoAnalytics.SendClickEvent(PromoAnalytics.InteractionType.Close, offer.Config, MainDisplayType.GetName(), DisplayGenerationType);
    }

    protected abstract void GetNextOffer();

    /// <summary>Its layout is to be there before it is its turn.</summary>
    protected virtual bool ShouldFetchAssetForOffer(int offerIndex) => true;

    /// <summary>The layout is complete and hidden.</summary>
    protected abstract void AddDisplayToScene(SceneObject display, string offerId);

    /// <param name="template">Null: it could not be loaded.</param>
    protected virtual void ReceivedLayout(Template? template, string offerId, DisplayType displayType)
    {
        if (template is null || CurrentOffer is not { } offer || offer.Config.OfferId != offerId) return;
        AddDisplayToScene(MakeLayout(template, offer), offerId);
    }

    protected override void OnActivated()
    {
        ComponentManager = GetComponent<IGenericPromotionComponentManager>();
        PromoManager.RegisterDisplayComponent(this);
    }

    protected override void OnDeactivated()
    {
        PromoManager.UnregisterDisplayComponent(this);
        Disable();
    }

    protected void BeginPause() => PromoSystem.Instance.SaveInPromoSystemDomain(CyclingStateKey, PromoSystem.Instance.CurrentTimestamp.ToString(CultureInfo.InvariantCulture));

    /// <summary>Takes everything off the screen for good.</summary>
    protected virtual void Leave()
    {
        if (IsShowingDisplay) CloseDisplay();
        DestroyTemplates();
    }

    /// <summary>What it closes now has no successor.</summary>
    private void Disable()
    {
        IsDisabling = true;
        Leave();
        IsDisabling = false;
    }

    /// <summary>The list has changed; the current offer stays the current one.</summary>
    protected void TakeOffers(List<Offer> offers)
    {
        OffersOfType = offers.FindAll(offer => offer.GetDisplay(MainDisplayType) is not null);
        if (CurrentOffer is not null && OffersOfType.IndexOf(CurrentOffer) is >= 0 and var place) currentOfferIndex = place;
    }

    /// <summary>If it was the current one, the one before it takes its place in the count: the next offer is the one that followed it.</summary>
    protected void RemoveOffer(Offer offer)
    {
        var place = OffersOfType.IndexOf(offer);
        if (place < 0) return;
        OffersOfType.RemoveAt(place);
        ForgetLayout(offer);
        if (currentOfferIndex >= place) currentOfferIndex--;
        if (CurrentOffer == offer) CurrentOffer = null;
    }

    private void ForgetLayout(Offer offer)
    {
        if (offerIdToTemplate.Remove(offer.Config.OfferId, out var layout) && layout.Exists() && layout != CurrentDisplayObject) layout.Destroy();
    }

    protected void SendGotDismissedEvents() => CurrentOffer?.SendGotDismissedEvents(MainDisplayType.GetName());

    protected void RequestCurrentLayout()
    {
        if (CurrentOffer is not null) RequestLayout(CurrentOffer);
    }

    protected void RequestLayout(Offer offer)
    {
        if (offer.GetDisplay(MainDisplayType) is not { DisplayName.Length: > 0 } display) return;
        if (offerIdToTemplate.TryGetValue(display.OfferId, out var made) && made.Exists()) AddDisplayToScene(made, display.OfferId);
        else PromoManager.DeliveryDelegate.LoadLayoutForOffer(offer.Config.CampaignId, display.OfferId, display.DisplayName, display.DisplayType, ReceivedLayout);
    }

    /// <summary>Fills a copy of the layout with the offer. It stays hidden.</summary>
    protected SceneObject MakeLayout(Template template, Offer offer)
    {
        // Its parts take the offer only while they are active.
        var layout = template.Copy();
        layout.GetComponentInChildren<PromoSetComponent>()?.ProcessPromoSet(offer, MainDisplayType, shouldCheckIfSetIsReady: true).Forget();
        foreach (var action in layout.GetComponentsInChildren<ActionComponent>()) action.PromotionComponent = this;
        foreach (var dependent in layout.GetComponentsInChildren<IOfferDependent>(includeInactive: true)) dependent.SetOffer(offer);
        layout.SetActive(false);
        if (offerIdToTemplate.TryGetValue(offer.Config.OfferId, out var former) && former.Exists() && former != CurrentDisplayObject) former.Destroy();
        return offerIdToTemplate[offer.Config.OfferId] = layout;
    }

    protected void DestroyTemplates()
    {
        foreach (var layout in offerIdToTemplate.Values)
            if (layout.Exists()) layout.Destroy();
        offerIdToTemplate.Clear();
    }

    /// <summary>It is on the screen now.</summary>
    protected virtual void SetOfferDisplayed()
    {
        if (CurrentOffer is not { } offer) return;
        var name = MainDisplayType.GetName();
        if (ShouldKeepInFocusIfDeactivatedWhileOnFocus) offer.AddFocusedCountAndRegisterForDismissedEvent(name);
        if (CurrentDisplay is { } display) display.Shown = true;
        if (ShouldSendAnalyticsEvents && name != "Error") PromoAnalytics.SendImpressionEvent(offer.Config, name, DisplayGenerationType);
    }

    /// <summary>A button on the display's upper right corner that closes it. None without a template: the layout may have its own.</summary>
    protected internal virtual Button? MakeExitButton(SceneObject display)
    {
        if (exitButtonTemplate?.Copy(display) is not { } made) return null;
        made.Transform.LocalPosition = new Vector3(((RectTransform)display.Transform).Size / 2, 0);
        var button = made.GetComponentInChildren<Button>(includeInactive: true);
        if (button is null) Log.Error($"\"{Owner.Path}\": the exit button \"{exitButtonTemplate.Name}\" holds no Button.");
        else button.Clicked += OnExitButtonPress;
        return button;
    }

    protected virtual void OnExitButtonPress()
    {
        OnBackButtonPress();
        CloseDisplay();
    }
}
