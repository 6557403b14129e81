using Engine;
using Foundation.Config;
using Foundation.Promotions;
using Foundation.Ui;

namespace Game.Shop;

/// <summary>A section's picture and name; its plate lies below the section in view.</summary>
[Requires(typeof(ZoToggle))]
public sealed class ZelmoraShopTab : ShopTab
{
    [Serialized] private RichLabel richTextComponentOn = null!, richTextComponentOff = null!;
    [Serialized] private Image[] icons = [];

    /// <summary>By the key of the section's name.</summary>
    [Serialized] private Dictionary<string, Picture> pictures = [];

    private ZoToggle zoToggle = null!;

    public override void ToggleTabWithoutButtonPress(bool value) => zoToggle.SetIsOnWithoutNotify(value);

    public override void SetTabSettings(DisplayType displayType, SceneObject parent, string sectionNameTag, Action onTabButtonPress)
    {
        base.SetTabSettings(displayType, parent, sectionNameTag, onTabButtonPress);
        zoToggle.Toggle.Group = parent.GetComponentInChildren<ToggleGroup>();
        richTextComponentOn.Text = richTextComponentOff.Text = LocalizationService.GetLocalizedText(sectionNameTag);
        foreach (var icon in icons) icon.Picture = pictures.GetValueOrDefault(sectionNameTag);
    }

    protected override void OnCreated() => zoToggle = GetComponent<ZoToggle>()!;

    protected override void OnStarted() => zoToggle.Toggle.Changed += OnTabButtonPress;

    protected override void OnDestroyed() => zoToggle.Toggle.Changed -= OnTabButtonPress;
}
