using System.Numerics;
using Engine;
using Foundation.Ui;
using Game.Footballers;

namespace Game.Packs;

/// <summary>Lists what a pack has brought.</summary>
public sealed class GachaOpeningSummaryWindow : UIFoundationComponent
{
    private const double AnimationDelay = 0.1, SecondsBetweenCards = 0.06;
    private const float LargestSize = 1.4f;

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
        Arrange(Math.Max(1, data.GachaPackRewards.Rewards.Count));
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

    /// <summary>In rows of equal length, as large as the room allows.</summary>
    private void Arrange(int count)
    {
        var (place, cell, gap) = (rewardsContainer.RectTransform, rewardsContainer.CellSize, rewardsContainer.Spacing);
        var room = place.Size;
        // A gap in the last row weighs as much as smaller cards.
        var (size, columns, _, area) = Enumerable.Range(1, count).Select(Fit).MaxBy(static fit => fit.Size / (fit.Columns * fit.Rows));
        (rewardsContainer.ConstraintCount, place.SizeDelta, place.LocalScale) = (columns, area, new Vector3(size, size, 1));

        (float Size, int Columns, int Rows, Vector2 Area) Fit(int rows)
        {
            var columns = (count + rows - 1) / rows;
            var area = new Vector2(columns, rows) * (cell + gap) - gap;
            return (Math.Min(LargestSize, Math.Min(room.X / area.X, room.Y / area.Y)), columns, rows, area);
        }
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
