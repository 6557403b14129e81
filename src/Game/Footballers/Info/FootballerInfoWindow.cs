/*
 * Shows one footballer and plays his upgrade. SetupAsync picks the look by rarity, connects the
 * buttons and fills the sections through ShowInfo. A click on the upgrade button only calls back
 * to the owner of the data, who answers with ShowInfo for plain new data or UpdateInfo for the
 * animated way. In that case the signal methods bring in the new values step by step, all reading
 * windowData, and OnUpgradeAnimationEnds closes the show.
 */
using System.Globalization;
using Engine;
using Foundation.Config;
using Foundation.Ui;
using Rules.Footballers;

namespace Game.Footballers;

/// <summary>Everything about one footballer, and his next level for sale.</summary>
public sealed class FootballerInfoWindow : UIFoundationComponent
{
    private static readonly int TriggerUpgrade = Animator.Hash("triggerUpgrade");

    [Serialized] private FootballerInfoPopupVisuals infoPopupVisuals = null!;
    [Serialized] private Button closeButton = null!, infoButton = null!;
    [Serialized] private Image titleBarImage = null!, ground = null!, characterIcon = null!, positionIcon = null!, flagImage = null!;
    [Serialized] private Label footballerNameText = null!, levelUpText = null!;
    [Serialized] private Animator animator = null!;
    [Serialized] private FootballerInfoUpgradeButtonView upgradeButtonView = null!;
    [Serialized] private SceneObject infoBubble = null!;
    [Serialized] private FootballerInfoStatsSection statsSection = null!;
    [Serialized] private FootballerInfoLevelSection levelSection = null!;
    [Serialized] private FootballerInfoFX footballerInfoFX = null!;
    [Serialized] private SceneObject footballerElectricFX = null!, goalkeeperElectricFX = null!;

    private FootballerInfoWindowData windowData = null!;
    private FootballerInfoPopupVisual infoPopupVisual = null!;

    /// <summary>After the last step of an upgrade's show.</summary>
    public Action? OnUpgradeAnimationEnded { get; set; }

    protected override BlurExtent BlurBehind => BlurExtent.World;

    public Button GetUpgradeButton() => upgradeButtonView.GetButton();

    public Button GetCloseButton() => closeButton;

    public Task SetupAsync(FootballerInfoWindowData data)
    {
        var card = data.CardViewData;
        var rarity = CardsUtils.StringToCardRarity[card.Rarity];
        // Found by rarity, not by position in the list; a missing look stops the setup here,
        // before any listener is added.
        infoPopupVisual = infoPopupVisuals.Values.Find(visual => visual.Rarity == rarity)
            ?? throw new InvalidOperationException($"\"{infoPopupVisuals.Name}\" has no look for {rarity} footballers.");
        (characterIcon.Picture, positionIcon.Picture, flagImage.Picture) = (card.Icon, card.PositionIcon, card.Flag);
        footballerNameText.Text = card.FootballerName.ToUpper(CultureInfo.CurrentCulture);
        (titleBarImage.Picture, ground.Picture) = (infoPopupVisual.TitleBar, infoPopupVisual.Ground);
        footballerInfoFX.SetColors(infoPopupVisual);
        footballerElectricFX.SetActive(!data.IsGoalKeeper);
        goalkeeperElectricFX.SetActive(data.IsGoalKeeper);

        closeButton.Clicked += Close;
        infoButton.Clicked += () => infoBubble.SetActive(!infoBubble.ActiveSelf);
        upgradeButtonView.GetButton().Clicked += OnUpgradeButtonClicked;
        // A keeper whom nothing can make better has nothing to buy.
        if (data is { IsGoalKeeper: true, IsMaxLevel: true }) upgradeButtonView.Hide();
        // Must come after infoPopupVisual is set, since the sections are given it.
        ShowInfo(data);
        return Task.CompletedTask;
    }

    /// <summary>Shows new data as it is: the upgrade was refused, or nobody knows what became of it.</summary>
    public void ShowInfo(FootballerInfoWindowData data)
    {
        windowData = data;
        // Inactive sections are included because some switch their own object off, and could
        // otherwise never be reached to switch it on again.
        foreach (var section in Owner.GetComponentsInChildren<IFootballerInfoSection>(includeInactive: true)) section.Initialize(windowData, infoPopupVisual);
        RefreshUpgradeButton();
    }

    /// <summary>The footballer has become better: the new data come in with a show.</summary>
    public void UpdateInfo(FootballerInfoWindowData data)
    {
        // The data are stored before the trigger, as the signals read them. Until those arrive,
        // the old numbers stay on screen for the powers to count up from.
        windowData = data;
        animator.SetTrigger(TriggerUpgrade);
    }

    public override Task OnUIExit(bool fromTopOfStack)
    {
        // Removes all listeners, also those that others added through GetUpgradeButton or
        // GetCloseButton. The info button's handler is a lambda with no name to remove it by.
        foreach (var button in (Button[])[closeButton, infoButton, upgradeButtonView.GetButton()]) button.RemoveAllListeners();
        return base.OnUIExit(fromTopOfStack);
    }

    /// <summary>The back key is the close button, also when that one does nothing.</summary>
    public override bool TryCustomBackButtonBehaviour()
    {
        closeButton.Click();
        return true;
    }

    /// <summary>
    /// The view counts from the value it still shows up to this one, and ignores the call while
    /// hidden, as for a keeper.
    /// </summary>
    [Signal] private void UpdateAttackStat() => statsSection.UpdateAttackStat(windowData.CardViewData.FootballerCardStats.OffensivePower);

    [Signal] private void UpdateDefendStat() => statsSection.UpdateDefendStat(windowData.CardViewData.FootballerCardStats.DefensivePower);

    [Signal] private void UpdateShootStat() => statsSection.UpdateShootStat(windowData.CardViewData.FootballerCardStats.ShootPower);

    [Signal] private void UpdateBlockStat() => statsSection.UpdateBlockStat(windowData.CardViewData.FootballerCardStats.BlockPower);

    [Signal]
    private void UpdateLevel()
    {
        levelUpText.Text = $"{LocalizationService.GetLocalizedText("level")} {windowData.Level}!".ToUpper(CultureInfo.CurrentCulture);
        levelSection.UpdateLevel(windowData);
    }

    /// <summary>
    /// Bonus and button wait until now, so during the show they still reflect the former data and a
    /// second purchase cannot start. Listeners are told last, when the window is up to date.
    /// </summary>
    [Signal]
    private void OnUpgradeAnimationEnds()
    {
        statsSection.UpdateBonus(windowData);
        RefreshUpgradeButton();
        OnUpgradeAnimationEnded?.Invoke();
    }

    /// <summary>
    /// Closing is up to the callback; without one, nothing happens.
    /// </summary>
    private void Close() => windowData.OnCloseCallback?.Invoke();

    /// <summary>The button rests until new data come.</summary>
    private void OnUpgradeButtonClicked()
    {
        // Disabled before the callback runs, so that new data arriving within it can enable the
        // button again without being overwritten, and a double click buys once.
        upgradeButtonView.UpdateButton(windowData.UpgradeCoins, false);
        GachaSoundPlayer.PlayGachaCardSoundFromRarity(infoPopupVisual.Rarity);
        windowData.OnUpgradeCallback?.Invoke();
    }

    private void RefreshUpgradeButton()
    {
        // The highest level is checked first, because no price applies there. Below it the price
        // is shown even when CanUpgrade is false, with the button disabled.
        if (windowData.IsMaxLevel) upgradeButtonView.SetButtonToMaxLevel();
        else upgradeButtonView.UpdateButton(windowData.UpgradeCoins, windowData.CanUpgrade);
    }
}
