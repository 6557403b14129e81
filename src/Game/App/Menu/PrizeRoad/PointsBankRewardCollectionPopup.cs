/*
 * Shows progress towards the next prize together with the state of the points bank. SetupAsync
 * fills everything once, then ShowBank runs again for each BankUpdated event while the popup is
 * active. Such an event renews only the bank's part and the hint; progress text, slider and prize
 * keep the values from the setup.
 */
using System.Globalization;
using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Net;
using Foundation.Ui;
using Game.Progression;

namespace Game.App;

/// <summary>The next prize, and the bank that feeds it.</summary>
public sealed class PointsBankRewardCollectionPopup : UIFoundationComponent
{
    [Serialized] private Label hint = null!, pointsRoadProgressText = null!, rewardAmountText = null!, pointsBankCapacityText = null!;
    [Serialized] private NextPrizeView nextPrize = null!;
    [Serialized] private StandardTimer timer = null!;
    [Serialized] private SceneObject timerPanel = null!, pointsBankCapacityPanel = null!;
    [Serialized] private Slider slider = null!;
    [Serialized] private Button infoButton = null!, exitButton = null!;

    [Inject] private readonly ServerTimestampConverter serverTimestampConverter = null!;

    protected override BlurExtent BlurBehind => BlurExtent.Everything;

    /// <param name="progress">Points of the next prize.</param>
    /// <param name="ratio">The same from 0 to 1.</param>
    /// <param name="prize">Null: not known yet.</param>
    /// <param name="onInfo">Tells what is in the pack.</param>
    public Task SetupAsync(string progress, float ratio, PointsBankState bank, IProductPropertyValue? prize, Action onInfo)
    {
        (pointsRoadProgressText.Text, slider.Value) = (progress, ratio);
        timer.ChangeFormatter(new StringTimeSpecialFormatter(LocalizationService.GetLocalizedText("time_in")));
        // Must follow the slider assignment above, because ShowBank reads the slider to choose the
        // hint.
        ShowBank(bank);
        if (prize is not null) nextPrize.Show(prize);
        // An unknown prize gives null, which is not false, so the button stays visible; only a
        // known prize that is no pack hides it.
        infoButton.Owner.SetActive(prize?.Product.IsGacha() != false);
        infoButton.Clicked += onInfo;
        exitButton.Clicked += () => GameUIManager.Instance.ExitAsync(this).Forget();
        return Task.CompletedTask;
    }

    /// <summary>The home screen behind it asks for the bank when the time of a refill has come.</summary>
    protected override void OnActivated() => GlobalEventDispatcher.AddSubscriber<PrizeRoadEvents.BankUpdated>(updated => ShowBank(updated.Bank), this);

    /// <summary>
    /// Removes the subscription made in OnActivated under the same key, so an inactive popup no
    /// longer reacts to the bank.
    /// </summary>
    protected override void OnDeactivated() => GlobalEventDispatcher.RemoveSubscriber(this);

    private void ShowBank(PointsBankState bank)
    {
        var refill = bank.PointsBank.ReplenishTimestamp;
        // The ready prize wins over the bank's content: a ratio of 1 gives "prize_ready" even with
        // an empty bank. At 0.4 the hint is "prize_road_text" with 20 points in the bank and
        // "prize_road_text_empty" with 0.
        hint.Text = LocalizationService.GetLocalizedText(slider.Value >= 1 ? "prize_ready" : bank.PointsBank.CurrentPoints > 0 ? "prize_road_text" : "prize_road_text_empty");
        rewardAmountText.Text = string.Create(CultureInfo.InvariantCulture, $"+{bank.ReplenishAmount}");
        pointsBankCapacityText.Text = string.Create(CultureInfo.InvariantCulture, $"{bank.PointsBank.CurrentPoints}/{bank.MaxPoints}");
        // A refill time of 0 means that none is pending, and the capacity panel takes the timer's
        // place.
        timerPanel.SetActive(refill > 0);
        pointsBankCapacityPanel.SetActive(refill < 1);
        // A refill time already past would give a negative rest, for example -5, which is raised
        // to 0.
        if (refill > 0) timer.StartTimer(Math.Max(0, serverTimestampConverter.ConvertServerTimestampToTimeLeft(refill)));
    }
}
