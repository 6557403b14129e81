using System.Numerics;
using Engine;
using Game.Footballers;
using Game.Match.Show;
using Rules.Footballers;

namespace Game.Match.Pitch;

/// <summary>The numbers of one footballer: a badge for each stat that duels spend.</summary>
public sealed class FootballerStatsViewHandler : Component
{
    [Serialized] public SceneObject StatsPanel { get; private set; } = null!;
    [Serialized] public FootballerResourcedStatsView[] StatsViews { get; private set; } = [];
    [Serialized] public LayoutGroup StatsLayoutGroup { get; private set; } = null!;
    [Serialized] private StatPlate plate = null!;

    /// <summary>Lets a tutorial point at the numbers.</summary>
    [Serialized] public Animator StatsAnimator { get; private set; } = null!;

    private FootballerStatsHandler statsHandler = null!;

    public void Initialize(FootballerStatsHandler statsHandler, bool isOpponent)
    {
        this.statsHandler = statsHandler;
        StatsLayoutGroup.Enabled = false;
        plate.SetSide(isOpponent);
    }

    /// <summary>Begins anew with the stats as they are.</summary>
    public void ResetStatViews()
    {
        var stats = statsHandler.GetAllResourcedStats();
        for (var i = 0; i < StatsViews.Length; i++)
        {
            StatsViews[i].Owner.SetActive(i < stats.Length);
            if (i < stats.Length) StatsViews[i].Initialise(stats[i]);
        }
        plate.SetNumberCount(stats.Length);
        SetActiveStats(true);
    }

    public void UpdateStats()
    {
        foreach (var view in StatsViews) view.UpdateView();
    }

    public void SetActiveStats(bool active) => StatsPanel.SetActive(active);

    /// <summary>The number that he brings into a duel flashes.</summary>
    public void PlayConflictAnimation(bool isAttacker)
    {
        if (isAttacker) PlayConflictAnimationOnStat<AttackPower>();
        else PlayConflictAnimationOnStat<DefendPower>();
    }

    public void PlayConflictAnimationOnStat<T>() where T : Stat
    {
        foreach (var view in StatsViews)
            if (view.StatsToView is T) view.StatsConflictColorChanger?.Enable(0);
    }

    /// <summary>He does not matter now.</summary>
    public void DimAllStats() => DimStat<Stat>();

    public void DimStat<T>() where T : Stat
    {
        foreach (var view in StatsViews)
            if (view.StatsToView is T) view.StatsConflictColorChanger?.DimStat();
        ShowWhatCounts();
    }

    public void StopDim()
    {
        foreach (var view in StatsViews) view.StatsConflictColorChanger?.StopDim();
        ShowWhatCounts();
    }

    public void PlayMergeAnimation()
    {
        foreach (var view in StatsViews) view.StatsMergeColorChanger?.Enable(0);
    }

    public void PlayPenaltyAnimation()
    {
        foreach (var view in StatsViews)
            if (view.StatsToView is { } stat) view.StatsPenaltyColorChanger?.Enable(stat.CurrentValue);
    }

    /// <summary>The next penalty shows against the stats as they are now.</summary>
    public void RememberStats()
    {
        foreach (var view in StatsViews)
            if (view.StatsToView is { } stat) view.StatsPenaltyColorChanger?.InitialiseTo(stat.CurrentValue);
    }

    /// <summary>The first badge changes places with the second one.</summary>
    public void ReverseStatOrder()
    {
        StatsViews[0].Owner.Parent!.SiblingIndex = 1;
        StatsLayoutGroup.ArrangeNow();
    }

    /// <summary>Nobody has to find the number that matters: the others give up their room. When none does, the plate goes as it is.</summary>
    private void ShowWhatCounts()
    {
        var count = StatsViews.Count(static view => view.Counts);
        plate.IsShown = count > 0;
        if (count == 0) return;
        plate.SetNumberCount(count);
        var free = 0f;
        foreach (var view in StatsViews.OrderBy(static view => view.Owner.Parent!.SiblingIndex))
        {
            view.Owner.SetActive(view.Counts);
            view.RectTransform.AnchoredPosition = new Vector2(-free, 0);
            if (!view.Counts) free += view.RectTransform.Size.X;
        }
    }
}
