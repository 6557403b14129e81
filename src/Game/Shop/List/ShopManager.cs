using System.Numerics;
using Engine;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>Fills the shop's list by its sections, and keeps the tabs above it in step.</summary>
public class ShopManager : Component
{
    /// <summary>Layouts lie on the disk: one that takes longer will not come.</summary>
    private const double LongestWaitForLayouts = 3;

    /// <summary>As a part of the list's length. Less is no scrolling.</summary>
    private const float SmallestWay = 0.001f;

    private readonly List<ShopTab> shopTabs = [];

    [Serialized] private ShopSection[] sections = [];
    [Serialized] private bool hasTabs;

    /// <summary>The first tab, those between, and the last one.</summary>
    [Serialized] private Template? beginningTab, middleTab, endingTab;

    [Serialized] private SceneObject? tabsParent;
    [Serialized] private ShopDisplayComponent displayComponent = null!;

    /// <summary>Seconds that the way to a pressed tab's section takes.</summary>
    [Serialized] private float normalizedPositionDuration = 0.5f;

    /// <summary>The part of the view at which a section counts as the one in view, on the way towards the end; on the way back the same from the other edge.</summary>
    [Serialized] private float normalizedViewportOffsetForSectionUpdate;

    [Serialized] private bool canModifyOffsetBasedOnScrollDirection = true;

    private float previousPlace;

    public DisplayType? SectionInView { get; private set; }

    /// <summary>Raised when the list stands, in the place where it opens.</summary>
    public event Action? OnShopInitialized;

    public async Task InitializeShop(ShopRedirectOptions redirectOptions)
    {
        InitializeShopTabs(displayComponent.ProcessShopOffers(sections.Select(static section => section.DisplayType)));
        displayComponent.LoadShopTemplates();
        if (!displayComponent.ShopTemplatesAreInitialized) await WaitForTemplates();
        displayComponent.AddPromoModelsToScrollAdapter(sections.ToDictionary(static section => section.DisplayType, static section => section.Segments));
        if (redirectOptions.TargetDisplayType is { } target)
            displayComponent.RedirectToShopSection(target, redirectOptions.TargetSegmentId, redirectOptions.TargetOffer, skipAnimation: true, duration: 0);
        OnShopInitialized?.Invoke();
    }

    public void ScrollToSection(DisplayType displayType)
    {
        displayComponent.RedirectToShopSection(displayType, -1, null, skipAnimation: false, normalizedPositionDuration);
        ToggleShopTab(displayType);
    }

    public ShopTab? GetTabBySectionNameTagOrNull(string sectionTagName) => shopTabs.Find(tab => tab.SectionNameTag == sectionTagName);

    /// <summary>The list stays in view while it leaves the screen, but its offers are free for the next one.</summary>
    public virtual void ExitShop() => displayComponent.Enabled = false;

    protected override void OnCreated()
    {
        displayComponent.OnFocusedSectionChanged += ToggleShopTab;
        displayComponent.OnSectionRemoved += RemoveSection;
        displayComponent.Scrolled += OnScrollPositionChanged;
    }

    protected override void OnDestroyed()
    {
        displayComponent.OnFocusedSectionChanged -= ToggleShopTab;
        displayComponent.OnSectionRemoved -= RemoveSection;
        displayComponent.Scrolled -= OnScrollPositionChanged;
    }

    private async Task WaitForTemplates()
    {
        var latest = Time.RealNow + LongestWaitForLayouts;
        await Wait.Until(() => displayComponent.ShopTemplatesAreInitialized || Time.RealNow >= latest, DestroyedToken);
    }

    private void InitializeShopTabs(IReadOnlyList<DisplayType> displayTypes)
    {
        if (!hasTabs) return;
        foreach (var tab in shopTabs) tab.Owner.Destroy();
        shopTabs.Clear();
        foreach (var section in sections.Where(section => displayTypes.Contains(section.DisplayType)))
        {
            var template = shopTabs.Count == 0 ? beginningTab : shopTabs.Count + 1 == displayTypes.Count ? endingTab : middleTab;
            var tab = template!.Copy(tabsParent).GetComponentInChildren<ShopTab>()!;
            tab.SetTabSettings(section.DisplayType, tabsParent!, section.NameTag, () => ScrollToSection(section.DisplayType));
            shopTabs.Add(tab);
        }
    }

    private void ToggleShopTab(DisplayType displayType)
    {
        foreach (var tab in shopTabs) tab.ToggleTabWithoutButtonPress(tab.DisplayType == displayType);
        var (former, next) = (TabOf(SectionInView), TabOf(displayType));
        if (former is not null && former != next) next?.TakeOverFrom(former);
        SectionInView = displayType;
    }

    private ShopTab? TabOf(DisplayType? displayType) => shopTabs.Find(tab => tab.DisplayType == displayType);

    /// <summary>The tabs are made anew: whichever is the last one now has to look like it.</summary>
    private void RemoveSection(DisplayType displayType)
    {
        var place = shopTabs.FindIndex(tab => tab.DisplayType == displayType);
        if (place < 0) return;
        InitializeShopTabs([.. shopTabs.Select(static tab => tab.DisplayType).Where(other => other != displayType)]);
        // The next section moves up into its place.
        if (SectionInView == displayType) SectionInView = shopTabs.ElementAtOrDefault(Math.Min(place, shopTabs.Count - 1))?.DisplayType;
        if (SectionInView is { } inView) ToggleShopTab(inView);
    }

    private void OnScrollPositionChanged(Vector2 position)
    {
        // 0 is where the list begins.
        var place = Math.Clamp(displayComponent.Horizontal ? position.X : 1 - position.Y, 0, 1);
        var viewPart = normalizedViewportOffsetForSectionUpdate;
        if (canModifyOffsetBasedOnScrollDirection)
        {
            // At its ends the list cannot bring the first and the last section any further.
            if (place is < SmallestWay or > 1 - SmallestWay) viewPart = MathF.Round(place);
            else if (MathF.Abs(place - previousPlace) <= SmallestWay) return;
            else if (place < previousPlace) viewPart = 1 - viewPart;
            previousPlace = place;
        }
        displayComponent.CalculateCurrentSection(viewPart);
    }
}
