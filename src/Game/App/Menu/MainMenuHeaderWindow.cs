/*
 * Shows the player's name, picture, level and progress, the two currency counters and, if winnings
 * are counted, the trophy road. SetupAsync fills it from the data and may run again while it is
 * open, so each step there replaces what the last one set. Winnings are announced to the counters
 * when the window has entered and again when trophy road points are added, in both cases only
 * after the loading window has gone.
 */
using System.Globalization;
using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Ui;
using Game.Accounts;
using Game.Progression;

namespace Game.App;

/// <summary>Player, coins and cash: stays while the tabs below it change.</summary>
public sealed class MainMenuHeaderWindow : UIFoundationComponent
{
    private const float XpBarAnimationDurationInSeconds = 1;

    [Serialized] private Button settingsButton = null!;
    [Serialized] private Label playerName = null!;
    [Serialized] private Image playerPicture = null!;
    [Serialized] private Label levelText = null!;
    [Serialized] private Image progressBar = null!;
    [Serialized] private SceneObject bottomPanel = null!;
    [Serialized] private MainMenuHeaderCurrencyUpdater coinsCurrencyUpdater = null!;
    [Serialized] private MainMenuHeaderCurrencyUpdater cashCurrencyUpdater = null!;
    [Serialized] private TrophyRoadUIController trophyRoadUIController = null!;

    /// <summary>
    /// Set by SetupAsync and read later by OnUIEnter and the points event. A header shown for a
    /// match has it false, so the gain is kept for the menu.
    /// </summary>
    private bool countsWinnings;

    /// <summary>A slow server pays for a match when the player is in the menu again.</summary>
    protected override void OnActivated() => GlobalEventDispatcher.AddSubscriber<TrophyRoadEvents.PointsAdded>(_ =>
    {
        if (countsWinnings) CountWinnings().Forget();
    }, this);

    /// <summary>
    /// Pairs with the subscription in OnActivated, so an inactive header does not react to points.
    /// </summary>
    protected override void OnDeactivated() => GlobalEventDispatcher.RemoveSubscriber(this);

    /// <summary>What has been won flies over the tabs to its counter.</summary>
    public override void SetDrawOrder(int position) => base.SetDrawOrder(position + 50);

    /// <summary>Also refreshes an open header.</summary>
    public Task SetupAsync(MainMenuHeaderWindowData data)
    {
        SetupSettingsButton(data.OnSettingsCallback);
        UpdateProfile(data.UserProfileData);
        bottomPanel.SetActive(data.ShowFullPanel);
        SetupCurrencyButtons(data);
        countsWinnings = data.CountsWinnings;
        trophyRoadUIController.Owner.SetActive(countsWinnings);
        // Not awaited, so the header opens without waiting for the trophy road.
        if (countsWinnings) trophyRoadUIController.InitializeAsync().Forget();
        return Task.CompletedTask;
    }

    public override async Task OnUIEnter()
    {
        await base.OnUIEnter();
        if (countsWinnings) CountWinnings().Forget();
    }

    public override Task OnUIExit(bool fromTopOfStack)
    {
        settingsButton.RemoveAllListeners();
        return base.OnUIExit(fromTopOfStack);
    }

    /// <summary>What a match or a pack has brought is counted in before the player's eyes.</summary>
    private async Task CountWinnings()
    {
        // Behind the loading window the player would miss the count. The wait also ends when the
        // header is destroyed, since otherwise it could go on for a header that is gone.
        await Wait.Until(() => !this.Exists() || !GameUIManager.Instance.IsUIOpen(typeof(LoadingWindow)));
        // Checked again because the wait may have ended for that very reason.
        if (this.Exists()) CurrencyUpdater.Announce();
    }

    private void SetupSettingsButton(Action? callback)
    {
        // Cleared first because an open header is set up again: otherwise one press would call the
        // callback once for each setup.
        settingsButton.RemoveAllListeners();
        settingsButton.Owner.SetActive(callback is not null);
        if (callback is not null) settingsButton.Clicked += callback;
    }

    public void UpdateProfile(UserProfileData profile)
    {
        playerName.Text = profile.UserName ?? "";
        levelText.Text = profile.Level.ToString(CultureInfo.InvariantCulture);
        UpdateProgressBar(profile.ProgressionInLevel);
        // Without a picture the one already shown stays.
        if (profile.ProfilePicture is { } picture) playerPicture.Picture = picture;
    }

    /// <summary>
    /// Keeps the bar within its ends: 1.2 fills it whole and -0.1 empties it.
    /// </summary>
    private void UpdateProgressBar(float progression) =>
        progressBar.FillTo(Math.Clamp(progression, 0, 1), XpBarAnimationDurationInSeconds);

    private void SetupCurrencyButtons(MainMenuHeaderWindowData data)
    {
        foreach (var updater in (MainMenuHeaderCurrencyUpdater[])[coinsCurrencyUpdater, cashCurrencyUpdater])
        {
            updater.SetClickCallback(data.GoToShopCallback);
            // Both are needed: a button without a callback would do nothing when pressed.
            updater.SetButtonActive(data.ShowCurrencyButtons && data.GoToShopCallback is not null);
        }
    }
}
