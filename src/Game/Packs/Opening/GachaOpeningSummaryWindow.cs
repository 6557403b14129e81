using Engine;
using Foundation.Ui;
using Game.Footballers;

namespace Game.Packs;

/// <summary>Lists what a pack has brought.</summary>
public sealed class GachaOpeningSummaryWindow : UIFoundationComponent
{
    private const double AnimationDelay = 0.1, SecondsBetweenCards = 0.06;

    private static readonly int TriggerExit = Animator.Hash("triggerExit");

    [Serialized] private Button button = null!;
    [Serialized] private GachaCardViewFactory gachaCardViewFactory = null!;
    [Serialized] private SceneObject rewardsContainer = null!;

    private GachaOpeningSummaryWindowData? windowData;

    [Serialized] public Animator Animator { get; private set; } = null!;

    /// <summary>The cards come one after the other; the player need not wait for them.</summary>
    public async Task SetupAsync(GachaOpeningSummaryWindowData data)
    {
        windowData = data;
        button.Clicked += Collect;
        GachaSoundPlayer.PlayGachaSummary();
        foreach (var card in data.GachaPackRewards.Rewards)
        {
            gachaCardViewFactory.CreateGachaCardRewardViews(rewardsContainer, card);
            if (await Wait.Seconds(SecondsBetweenCards, DestroyedToken).QuietCancel()) return;
        }
    }

    /// <summary>Back means to go on, too.</summary>
    public override bool TryCustomBackButtonBehaviour()
    {
        Collect();
        return true;
    }

    private void Collect()
    {
        // Whoever presses twice still collects once.
        if (windowData is not { } data) return;
        windowData = null;
        OnCollectButtonClicked(data).Forget();
    }

    private async Task OnCollectButtonClicked(GachaOpeningSummaryWindowData data)
    {
        Animator.SetTrigger(TriggerExit);
        await Wait.Seconds(AnimationDelay);
        data.OnCollectPress();
    }
}
