/*
 * Fills one tab of the shop with its section's name and picture and tells the base class when it
 * is pressed. OnCreated fetches the toggle that the other methods use, so it must have run before
 * SetTabSettings or ToggleTabWithoutButtonPress. Presses arrive through the toggle's Changed
 * event, while a selection made by code goes round it.
 */
using System.Numerics;
using Engine;
using Foundation.Config;
using Foundation.Promotions;
using Foundation.Ui;

namespace Game.Shop;

/// <summary>A section's picture and name; its plate lies below the section in view.</summary>
[Requires(typeof(ZoToggle))]
public sealed class ZelmoraShopTab : ShopTab
{
    private const float PlateSeconds = 0.18f;

    [Serialized] private RichLabel richTextComponentOn = null!, richTextComponentOff = null!;
    [Serialized] private Image[] icons = [];
    [Serialized] private RectTransform plate = null!;

    /// <summary>By the key of the section's name.</summary>
    [Serialized] private Dictionary<string, Picture> pictures = [];

    private ZoToggle zoToggle = null!;

    /// <summary>
    /// Leaves Changed silent, so OnTabButtonPress does not run as if the player had pressed.
    /// </summary>
    public override void ToggleTabWithoutButtonPress(bool value) => zoToggle.SetIsOnWithoutNotify(value);

    /// <summary>The plate glides over.</summary>
    public override void TakeOverFrom(ShopTab former)
    {
        // Starts the plate at the former tab's place, measured from this one: with the former at X
        // 300 and this at 100 it begins at 200 and glides to 0.
        plate.AnchoredPosition = new Vector2(former.RectTransform.AnchoredPosition.X - RectTransform.AnchoredPosition.X, 0);
        plate.AnchoredPositionTo(Vector2.Zero, PlateSeconds).SetEase(Ease.OutCubic);
    }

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
