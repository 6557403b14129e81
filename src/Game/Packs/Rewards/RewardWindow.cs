using System.Globalization;
using Engine;
using Foundation.Config;
using Foundation.Ui;
using Game.Footballers;
using Rules.Footballers;

namespace Game.Packs;

/// <summary>Celebrates one reward.</summary>
public sealed class RewardWindow : UIFoundationComponent
{
    [Serialized] private Button continueButton = null!;
    [Serialized] private GachaCardViewFactory cardFactory = null!;

    [Serialized] private SceneObject rewardContainer = null!;

    /// <summary>Reveals the reward. What it says on its way reaches the callback and lets the player go on.</summary>
    [Serialized] private AnimationSequencer footballerCardAnimator = null!;
    [Serialized] private AnimationCallback animationCallback = null!;

    /// <summary>They take on the colour of a footballer's rarity.</summary>
    [Serialized] private List<ParticleGraphic> particles = [];
    [Serialized] private List<LightningGraphic> lightning = [];
    [Serialized] private Image image = null!;

    /// <summary>The heading says a footballer's rarity.</summary>
    [Serialized] private Image titleScarf = null!;
    [Serialized] private Label title = null!;
    [Serialized] private Dictionary<CardRarity, Picture> scarves = [];

    /// <summary>False for whoever has left the screen without it.</summary>
    private bool isContinued;

    /// <summary>Opens it over the present screen; the player closes it. It shows one reward at a time: the next one comes once he goes on.</summary>
    public static async Task OpenAsync(IGachaCardData card)
    {
        if (GameUIManager.Instance.GetInstanceFromType<RewardWindow>() is { } former)
        {
            await Wait.Until(() => former.IsDestroyed);
            if (!former.isContinued) return;
        }
        await GameUIManager.Instance.EnterAsyncWithParameters<RewardWindow>(window =>
        {
            window.Setup(new RewardWindowData(() => GameUIManager.Instance.ExitAsync<RewardWindow>().Forget(), card));
            return Task.CompletedTask;
        });
    }

    /// <summary>In front of the menu's tabs, too: some prizes are collected on the home screen.</summary>
    public override void SetDrawOrder(int position) => base.SetDrawOrder(position + 60);

    public void Setup(RewardWindowData rewardWindowData)
    {
        var card = rewardWindowData.GachaCardData;
        continueButton.Clicked += () =>
        {
            isContinued = true;
            rewardWindowData.OnContinueCallback?.Invoke();
        };
        animationCallback.Callback += OnEntryAnimationEnded;
        cardFactory.CreateGachaCardRewardViewsForSequence(rewardContainer, card);
        GachaSoundPlayer.PlaySoundBasedOnProductId(card.ProductId);
        if (card is FootballerGachaCardData footballer) PlayFootballerCardAnimation(footballer);
        else PlayCurrencyAnimation();
    }

    /// <summary>Pressed again on its way out it could close the next one.</summary>
    public override Task OnUIExit(bool fromTopOfStack)
    {
        continueButton.RemoveAllListeners();
        animationCallback.Callback -= OnEntryAnimationEnded;
        return base.OnUIExit(fromTopOfStack);
    }

    private void PlayFootballerCardAnimation(FootballerGachaCardData card)
    {
        title.Text = LocalizationService.GetLocalizedText(card.Rarity.ToString().ToLowerInvariant()).ToUpper(CultureInfo.CurrentCulture);
        SetEffectsColor(GameplayDeckManager.Instance!.CardFactory.GetCardVisualByRarity(card.Rarity));
        footballerCardAnimator.Play();
    }

    private void PlayCurrencyAnimation()
    {
        continueButton.Interactable = true;
        footballerCardAnimator.Play();
    }

    private void SetEffectsColor(FootballerCardVisual cardVisual)
    {
        foreach (var each in particles) each.SetColors(cardVisual.EffectsColor, Color.White);
        foreach (var bolt in lightning) bolt.Color = cardVisual.EffectsColor;
        image.Color = cardVisual.EffectsColor.WithAlpha(image.Color.A);
        titleScarf.Picture = scarves[cardVisual.Rarity];
    }

    private void OnEntryAnimationEnded(string eventName) => continueButton.Interactable = true;
}
