/*
 * Changes how places and footballers look during a lesson. HighlightStat colours the stats of one
 * type, and ResetStats turns all stats of the given nodes white again; the caller picks the
 * animator trigger for both.
 */
using Engine;
using Game.Match.Board;
using Game.Match.Pitch;
using Rules.Footballers;

namespace Game.Tutorial;

/// <summary>What steps do with footballers and their places.</summary>
public static class ZelmoraFTUEExtensions
{
    public static void ResetStats(int animatorTriggerHash, params ReadOnlySpan<Node> nodes)
    {
        foreach (var node in nodes)
        {
            // Places without a footballer are passed over, so callers may hand in a whole row.
            if (node.AvatarInNode?.StatsViewHandler is not { } stats) continue;
            stats.StatsAnimator.SetTrigger(animatorTriggerHash);
            foreach (var view in stats.StatsViews) view.StatText.Color = Color.White;
        }
    }

    public static void Lock(this Node node, bool locked)
    {
        node.SetLocked(locked);
        // Only an empty place is hidden by the lock and shown on release.
        if (node.IsEmpty()) node.SetVisualActive(!locked);
    }

    public static void HighlightStat<T>(this FootballerAvatar avatar, Color targetColor, int animatorTriggerHash) where T : Stat
    {
        avatar.StatsViewHandler.StatsAnimator.SetTrigger(animatorTriggerHash);
        foreach (var view in avatar.StatsViewHandler.StatsViews)
            if (view.StatsToView is T) view.StatText.Color = targetColor;
    }
}
