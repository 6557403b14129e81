using System.Numerics;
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
    [Serialized] private GridLayout rewardsContainer = null!;

    private GachaOpeningSummaryWindowData? windowData;

    [Serialized] public Animator Animator { get; private set; } = null!;

    /// <summary>The cards come one after the other; the player need not wait for them.</summary>
    public async Task SetupAsync(GachaOpeningSummaryWindowData data)
    {
        windowData = data;
        CanvasGroup.BlocksPointer = true;
        button.Clicked += Collect;
        GachaSoundPlayer.PlayGachaSummary();
        Centre(data.GachaPackRewards.Rewards.Count);
        foreach (var card in data.GachaPackRewards.Rewards)
        {
            gachaCardViewFactory.CreateGachaCardRewardViews(rewardsContainer.Owner, card);
            if (await Wait.Seconds(SecondsBetweenCards, DestroyedToken).QuietCancel()) return;
        }
    }

    /// <summary>Back means to go on, too.</summary>
    public override bool TryCustomBackButtonBehaviour()
    {
        Collect();
        return true;
    }

    /// <summary>Few rows stand in the middle of the room for all.</summary>
    private void Centre(int count)
    {
        var place = rewardsContainer.RectTransform;
        var rows = (count + rewardsContainer.ConstraintCount - 1) / rewardsContainer.ConstraintCount;
        var free = place.Size.Y - rows * (rewardsContainer.CellSize.Y + rewardsContainer.Spacing.Y);
        place.AnchoredPosition -= new Vector2(0, Math.Max(0, free / 2));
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
