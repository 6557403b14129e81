using Rules.Tables;

namespace Rules.Matches;

/// <summary>Who a bot says it is. The game makes some of them up, its server the others, and nobody shall tell them apart.</summary>
/// <param name="below">Chance: from 0 up to, but not including, the count.</param>
public sealed class BotLooks(Func<int, int> below)
{
    public bool IsGuest(BotTierSetting tier) => tier.GuestBotChance > below(100);

    public string GuestName() => $"Guest#{below(9999):D4}";

    /// <summary>Never the same twice in a row.</summary>
    /// <param name="bots">The table.</param>
    /// <param name="previous">The id of the last one; -1 for none.</param>
    public BotProfile Choose(BotProfiles bots, int previous)
    {
        var id = below(bots.Count);
        return bots[id == previous ? (id + 1) % bots.Count : id];
    }

    /// <summary>Near the player's own.</summary>
    public int Trophies(BotTierSetting tier, int own)
    {
        var least = Math.Min(own, tier.BotTrophyChange);
        return own - least + below(least + tier.BotTrophyChange);
    }
}
