/*
 * Draws the stretch between two stadiums as a row of sliders and points a speech bubble at the
 * progress when a reward waits. Each setup destroys the former sections and builds new ones,
 * joining each milestone to the one before it, beginning with the current stadium.
 */
using Engine;

namespace Game.Progression;

/// <summary>The way from the current stadium to the next, a section for each reward on it.</summary>
public sealed class TrophyRoadProgressBarView : TrophyRoadView
{
    [Serialized] private SceneObject progressBarContainer = null!;
    [Serialized] private Template progressBarSectionTemplate = null!;
    [Serialized] private RectTransform speechBubble = null!;

    private readonly List<Slider> milestoneProgressSections = [];

    public override Task SetupAsync(TrophyRoadData data)
    {
        // Hidden at first, because only a claimable reward brings it back.
        speechBubble.Owner.SetActive(false);
        foreach (var section in milestoneProgressSections) section.Owner.Destroy();
        milestoneProgressSections.Clear();

        ITrophyRoadMilestone? from = data.CurrentStadiumMilestone;
        foreach (var to in data.GetCurrentMilestonesInterval())
        {
            if (from is not null) CreateProgressBarSection(from, to, data.Points);
            from = to;
        }
        if (data.IsAnyRewardReadyToClaim()) ShowSpeechBubble().Forget();
        return Task.CompletedTask;
    }

    private void CreateProgressBarSection(ITrophyRoadMilestone from, ITrophyRoadMilestone to, float points)
    {
        var section = progressBarSectionTemplate.Copy<Slider>(progressBarContainer);
        // From 400 to 600, 450 points give 50 / 200 = 0.25. A section already passed comes to 1 or
        // more, one not yet begun to 0 or less.
        section.Value = (points - from.PointsRequired) / (to.PointsRequired - from.PointsRequired);
        milestoneProgressSections.Add(section);
    }

    private async Task ShowSpeechBubble()
    {
        // The bubble goes to the last section that is full. With none, or when another setup has
        // destroyed it during the wait, the bubble keeps its position.
        var lastFull = milestoneProgressSections.FindLast(section => section.Value >= 1);
        // The container places its sections with the next layout.
        await Wait.Frames(2, DestroyedToken);
        speechBubble.Owner.SetActive(true);
        if (lastFull.Exists())
            speechBubble.AnchoredPosition = speechBubble.AnchoredPosition with { X = ((RectTransform)lastFull.Transform).AnchoredPosition.X };
    }
}
