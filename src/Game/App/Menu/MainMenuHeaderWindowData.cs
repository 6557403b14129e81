using Foundation.Promotions;
using Game.Accounts;

namespace Game.App;

/// <param name="onSettingsCallback">Null hides the settings button.</param>
public sealed class MainMenuHeaderWindowData(Action? onSettingsCallback, UserProfileData userProfileData)
{
    public Action? OnSettingsCallback { get; set; } = onSettingsCallback;

    public UserProfileData UserProfileData { get; set; } = userProfileData;

    /// <summary>With the panel of the trophy road, as on the home tab.</summary>
    public bool ShowFullPanel { get; set; } = true;

    /// <summary>Winnings are counted in here. After a match that waits for the home screen.</summary>
    public bool CountsWinnings { get; set; } = true;

    public bool ShowCurrencyButtons { get; set; } = true;

    public Action<DisplayType?>? GoToShopCallback { get; set; }
}
