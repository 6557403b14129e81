using System.Globalization;
using Engine;
using Foundation.Ui;
using Game.Progression;

namespace Game.App;

/// <param name="CollectRewardCallback">Gets the points of the milestone.</param>
public sealed record TrophyRoadWindowData(TrophyRoadData TrophyRoadData, Action? CloseCallback, Action<uint> CollectRewardCallback);

/// <summary>The whole road, its end at the top.</summary>
public sealed class TrophyRoadWindow : UIFoundationComponent
{
    [Serialized] private Button closeButton = null!;
    [Serialized] private Label pointsText = null!;
    [Serialized] private TrophyRoadScrollAdapter scrollAdapter = null!;

    /// <summary>Again after each prize that was collected.</summary>
    public Task SetupAsync(TrophyRoadWindowData data)
    {
        scrollAdapter.Setup(data.TrophyRoadData, GetMilestoneIndex(data.TrophyRoadData), data.CollectRewardCallback);
        pointsText.Text = data.TrophyRoadData.Points.ToString(CultureInfo.InvariantCulture);
        closeButton.RemoveAllListeners();
        closeButton.Clicked += () => data.CloseCallback?.Invoke();
        return Task.CompletedTask;
    }

    /// <summary>Where the player stands. The lowest prize that waits for him comes before that, and a new stadium first of all, also when he has lost again since.</summary>
    public static int GetMilestoneIndex(TrophyRoadData data)
    {
        if (data.NewStadiumMilestone) return data.ReversedMilestones.FindIndex(static milestone => milestone is TrophyRoadStadiumMilestone { IsLocked: false });
        // The home screen's "Collect!" leads here.
        var waiting = data.ReversedMilestones.FindLastIndex(static milestone => milestone is TrophyRoadRewardMilestone { IsLocked: false, IsClaimed: false });
        if (waiting >= 0) return waiting;
        var index = data.CurrentMilestone is { } milestone ? data.ReversedMilestones.IndexOf(milestone) : -1;
        return data.CurrentMilestone is TrophyRoadStadiumMilestone ? index : Math.Max(index, 1);
    }

    public override bool TryCustomBackButtonBehaviour()
    {
        closeButton.Click();
        return true;
    }
}
