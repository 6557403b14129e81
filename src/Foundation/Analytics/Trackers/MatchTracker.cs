/*
 * Keeps two stored counts: one goes up when a match starts, the other, by tier, when it ends. A
 * match that is never ended is therefore only in the first. MatchStart must come before MatchEnd,
 * which takes the duration from the clock reading kept there.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Analytics;

/// <summary>Counts the player's matches: all that were started, and by tier those that were ended.</summary>
public sealed class MatchTracker
{
    private const string CountKey = "match_count", CountPerTierKey = "match_count_tier";

    private readonly PerPlayer<Dictionary<string, int>> countPerTier = new(static () => StatsTrackerPersistence.Get(CountPerTierKey, new Dictionary<string, int>()));
    private double matchStart;

    /// <summary>With the match's duration.</summary>
    public event Action<TimeSpan>? OnMatchEnd;

    public void MatchStart()
    {
        StatsTrackerPersistence.Set(CountKey, GetTotalMatchesPlayed() + 1);
        matchStart = Time.RealNow;
    }

    public void MatchEnd(string? tier)
    {
        OnMatchEnd?.Invoke(TimeSpan.FromSeconds(Time.RealNow - matchStart));
        // Without a tier the listeners still hear of the end, but no tier is counted.
        if (tier is null) return;
        var counts = countPerTier.Value;
        // A tier not met before counts from 0.
        counts[tier] = counts.GetValueOrDefault(tier) + 1;
        StatsTrackerPersistence.Set(CountPerTierKey, counts);
    }

    public int GetTotalMatches(string tier) => countPerTier.Value.GetValueOrDefault(tier);

    public int GetTotalMatchesPlayed() => StatsTrackerPersistence.Get(CountKey, 0);
}
