using Foundation.Promotions;

namespace Game.App;

/// <summary>What footer and swipe call for each tab.</summary>
public sealed class MainMenuUITransitionData(
    Action<DisplayType?>? onShopCallback, Action? onDeckCallback, Action? onMainMenuCallback, Action? onClubsCallback, Action? onEventsCallback)
{
    public Action<DisplayType?>? OnShopCallback { get; set; } = onShopCallback;
    public Action? OnDeckCallback { get; set; } = onDeckCallback;
    public Action? OnMainMenuCallback { get; set; } = onMainMenuCallback;
    public Action? OnClubsCallback { get; set; } = onClubsCallback;
    public Action? OnEventsCallback { get; set; } = onEventsCallback;

    /// <summary>The tab that the footer shows as chosen when it opens.</summary>
    public Type? MainMenuSubStateType { get; set; }
}
