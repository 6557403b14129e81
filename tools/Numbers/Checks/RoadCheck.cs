/*
 * Checks the prize road, the trophy road, the stadiums and the player levels, and collects what it
 * finds in the given Problems, so that one run can report many mistakes. Run calls the three
 * private checks and then goes through the levels itself; none of these steps needs the result of
 * another. Rewards are followed by name: from the row of a road to its transaction, and from there
 * through the bundle name to the products in the bundles lookup.
 */
using Rules.Configuration;
using Rules.Economy;
using Rules.Tables;
using Rules.Wyx;

namespace Numbers.Checks;

/// <summary>Roads lead upwards, and each of their rewards can be shown.</summary>
public sealed class RoadCheck(ITableProvider tables, Problems problems)
{
    private readonly Transactions transactions = tables.Get<Transactions>();
    /// <summary>
    /// A lookup gives an empty sequence for a name without rows, so the checks can ask for a bundle
    /// without testing first whether it exists.
    /// </summary>
    private readonly ILookup<string, BundleProduct> bundles = tables.Get<BundleProducts>().Values.ToLookup(row => row.BundleName);

    public void Run()
    {
        CheckPrizeRoad();
        CheckTrophyRoad();
        CheckStadiums();
        var levels = tables.Get<LevelProgression>();
        foreach (var level in levels.Values)
        {
            // With 10 rows, a level 11 proves that a number from 1 to 10 is missing.
            if (level.Level > levels.Count) problems.Add<LevelProgression>(level.Level, "level", "levels count from 1 without gaps");
            // The two comparisons must agree: of 10 levels, a 0 at level 3 is reported, and so is
            // anything but 0 at level 10.
            if (level.RequiredXp == 0 != (level.Level == levels.Count)) problems.Add<LevelProgression>(level.Level, "required_xp", "only the last level needs 0");
        }
    }

    private void CheckPrizeRoad()
    {
        var points = 0;
        foreach (var (index, prize) in tables.Get<PrizeRoadTiers>().Values.Index())
        {
            if (prize.TierId != index + 1) problems.Add<PrizeRoadTiers>(prize.TierId, "tier_id", "tiers count from 1 in the order of the file");
            if (prize.NeededPoints <= points) problems.Add<PrizeRoadTiers>(prize.TierId, "needed_points", "points must grow from tier to tier");
            points = prize.NeededPoints;
        }
        var first = tables.Get<PrizeRoadTiers>().Values.First();
        // A single product of another type than "gacha" in the first tier's bundle is enough for a
        // report.
        if (bundles[transactions[first.RewardTransaction].BundleName ?? ""].Any(value => tables.Get<Products>()[value.ProductName].Type != "gacha"))
            problems.Add<PrizeRoadTiers>(first.TierId, "reward_transaction", "the tutorial opens a pack here");
    }

    private void CheckTrophyRoad()
    {
        // Starting at -1 lets the first milestone stand at 0 and still count as growth, and marks
        // that no row has been read yet.
        var points = -1;
        foreach (var milestone in tables.Get<TrophyRoadMilestones>().Values)
        {
            if (points < 0 && (milestone.Points, milestone.Type) != (0, "tier")) Report("points", "the road begins with a stadium at 0");
            if (milestone.Points <= points) Report("points", "points must grow from row to row");
            points = milestone.Points;
            // A stadium has no reward to check, but its points were compared above and count for
            // the next row.
            if (milestone.Type == "tier") continue;
            if (milestone.RewardTransaction is not { } name)
            {
                Report("reward_transaction", "there is no reward");
                continue;
            }
            var transaction = transactions[name];
            if (transaction.CostName is not null) Report("reward_transaction", "a reward must cost nothing");
            // This bundle may be without rows in the tables, so the name of the transaction has to
            // carry the amount; a result of 0 counts as no number.
            if (transaction.BundleName == "alwaysOverridenBundle" && Account.PointsOf(name) == 0) Report("reward_transaction", "the name must end in the number of points");
            if (bundles[transaction.BundleName ?? ""].Count() > 1) Report("reward_transaction", "only the first value of a reward is shown");

            void Report(string column, string problem) => problems.Add<TrophyRoadMilestones>(milestone.Id, column, problem);
        }
    }

    private void CheckStadiums()
    {
        var milestones = tables.Get<TrophyRoadMilestones>().Values;
        foreach (var tier in tables.Get<TierInfo>().Keys)
        {
            // The search runs from the stadiums to the milestones, so a stadium that the road
            // leaves out is found.
            if (!milestones.Any(milestone => milestone.Type == "tier" && milestone.Tier == tier)) problems.Add<TierInfo>(tier, null, "no trophies open this stadium");
            if (!tables.Get<TrophyRoadTierCustomization>().ContainsKey(tier)) problems.Add<TierInfo>(tier, null, "TrophyRoadTierCustomization has no name and colours for it");
            if (!tables.Get<GachaLootGroups>().ContainsKey(tier)) problems.Add<TierInfo>(tier, null, "GachaLootGroups has no row for it");
            if (!tables.Get<BotTierSettings>().ContainsKey(tier)) problems.Add<TierInfo>(tier, null, "BotTierSettings has no row for it");
        }
        // The length is tested first, which keeps the access to the first character from failing
        // on an empty text. "#12AB" fails by its length, "12ABEF0" by its first character.
        foreach (var look in tables.Get<TrophyRoadTierCustomization>().Values)
            foreach (var (column, colour) in new[]
            {
                ("reward_additive_hex", look.RewardAdditiveHex), ("reward_background_hex", look.RewardBackgroundHex), ("reward_dark_hex", look.RewardDarkHex),
            })
                if (colour.Length != 7 || colour[0] != '#' || !colour[1..].All(char.IsAsciiHexDigit))
                    problems.Add<TrophyRoadTierCustomization>(look.TierId, column, "colours look like #12ABEF");
    }
}
