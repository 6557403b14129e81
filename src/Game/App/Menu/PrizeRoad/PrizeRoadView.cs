/*
 * Draws the prize road's state and times the offer of a full prize. Setup fills in the texts and
 * the bar, then starts a flight if points have been added since the last one. While that flight
 * lasts, arePointsFlying holds the offer back, and the end of the animation makes it instead.
 * Claim plays the exit first and then calls Setup with the state that follows.
 */
using System.Globalization;
using Engine;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Progression;

namespace Game.App;

/// <summary>Shows the next prize and how far it is. Points that were won since fly in, and a full prize pulses until it is collected.</summary>
public sealed class PrizeRoadView : Component
{
    private const double FlyingRewardSoundOffset = 0.1, ExitSeconds = 1;

    private static readonly int Collect = Animator.Hash("collect"), ExitTrigger = Animator.Hash("exit");

    [Serialized] private SceneObject container = null!;
    [Serialized] private Animator animator = null!;
    [Serialized] private NextPrizeView prize = null!;
    [Serialized] private Slider slider = null!;
    [Serialized] private Label progressText = null!;
    [Serialized] private FlyingRewardCollectionItem flyingRewardCollectionItem = null!;
    [Serialized] private FlyingRewardBehaviour flyingRewardBehaviour = null!;

    /// <summary>Where points come from, and where they go.</summary>
    [Serialized] private RectTransform flightStart = null!, flightEnd = null!;

    /// <summary>
    /// True from the start of a flight until its end event. Setup reads it so as not to offer the
    /// prize too early.
    /// </summary>
    private bool arePointsFlying;

    /// <summary>Claims the prize.</summary>
    [Serialized] public Button RewardButton { get; private set; } = null!;

    /// <summary>The widget itself.</summary>
    [Serialized] public Button PrizeRoadButton { get; private set; } = null!;

    public bool IsReady { get; private set; }

    /// <summary>
    /// Adds a listener and replaces none: called twice, one press would claim twice.
    /// </summary>
    public void SetClaimCallback(Action callback) => RewardButton.Clicked += callback;

    public void Setup(PrizeRoadState state)
    {
        // Set before the early return, so that IsReady follows the state even when the road is
        // completed and the widget hidden.
        IsReady = state.IsReadyToCollect();
        EnableProgression(!state.IsPrizeRoadCompleted());
        if (state.IsPrizeRoadCompleted()) return;
        progressText.Text = string.Create(CultureInfo.InvariantCulture, $"{state.CurrentTierDeltaPoints} / {state.CurrentTierDeltaMaxPoints}");
        slider.Value = PointsRoadPopupController.Ratio(state);
        if (state.NextPrize is { } next) prize.Show(next);
        // Must come before the check below, because it is what sets arePointsFlying.
        SetupFlyingReward(state.PrizeRoadId);
        if (!arePointsFlying) OfferPrize();
    }

    public async Task Claim(PrizeRoadState state)
    {
        animator.SetTrigger(ExitTrigger);
        // The old prize stays in place for the second its exit takes; the object may be gone by
        // then.
        await Wait.Seconds(ExitSeconds);
        if (this.Exists()) Setup(state);
    }

    public void EnableProgression(bool enable) => container.SetActive(enable);

    protected override void OnCreated()
    {
        // Hidden until the first Setup, so no empty widget shows while the answer is awaited.
        EnableProgression(false);
        flyingRewardBehaviour.OnAnimationEndEvent += () =>
        {
            arePointsFlying = false;
            OfferPrize();
        };
    }

    /// <summary>Once the points are in that fill it.</summary>
    private void OfferPrize()
    {
        if (!IsReady || !this.Exists()) return;
        animator.SetTrigger(Collect);
        AudioEvents.uirewardunlockedevent.Trigger(1, 0);
    }

    private void SetupFlyingReward(string road)
    {
        if (PrizeRoadPointsTrack.PointsAdded(road) == 0) return;
        // Resetting the count keeps the next Setup from flying the same points again.
        PrizeRoadPointsTrack.ResetPoints(road);
        flyingRewardBehaviour.Setup(flyingRewardCollectionItem, flightStart, flightEnd);
        arePointsFlying = true;
        var count = 0;
        // Each call takes the next number, beginning at 0, and with it a longer delay.
        flyingRewardBehaviour.StartAnimation(() => PlayPointsFlyingSound(count++).Forget());
    }

    private async Task PlayPointsFlyingSound(int currentRewardCount)
    {
        // The first sound comes at once, the fourth after 3 * 0.1 = 0.3 seconds.
        await Wait.Seconds(currentRewardCount * FlyingRewardSoundOffset);
        if (this.Exists()) AudioEvents.uicollectpointsflyingbottomevent.Trigger(1, 0);
    }
}
