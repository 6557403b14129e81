/*
 * Finds references that lead nowhere, in two ways. CheckDeclared follows the foreign keys that row
 * classes declare, for all tables; the local Check covers columns that hold a plain key, each
 * listed by hand in Run. ContentChecks stops if this reports anything, and later checks rely on
 * that when they look up rows directly. A new column with a plain key therefore needs a line in
 * the list.
 */
using Rules.Configuration;
using Rules.Tables;

namespace Numbers.Checks;

/// <summary>Whatever names a row of another table finds it.</summary>
public static class ReferenceCheck
{
    public static void Run(ITableProvider tables, Problems problems)
    {
        foreach (var info in TableRuntimeInfo.AllTablesRuntimeInfo) CheckDeclared(tables, info, problems);

        // The game looks these up by hand.
        Check<StartDeck, StartDeckEntity, FootballerInfo>(row => row.FootballerId, row => row.Id, "footballer_id");
        Check<BotProfiles, BotProfile, Rules.Wyx.Products>(row => row.PictureId, row => row.Id, "pictureId");
        Check<TierInfo, TierInfoEntity, TierInfo>(row => row.FallbackTier, row => row.Id, "fallback_tier");
        Check<TierInfo, TierInfoEntity, Formations>(row => row.FormationId, row => row.Id, "formation_id");
        // The problem shows the tier id alone, although the table's key is made of road and tier.
        Check<PrizeRoadTiers, PrizeRoadTier, PrizeRoadSettings>(row => row.PrizeRoadId, row => row.TierId, "prize_road_id");
        Check<PrizeRoadTiers, PrizeRoadTier, Rules.Wyx.Transactions>(row => row.RewardTransaction, row => row.TierId, "reward_transaction");
        Check<TrophyRoadMilestones, TrophyRoadMilestone, Rules.Wyx.Transactions>(row => row.RewardTransaction, row => row.Id, "reward_transaction");
        Check<TrophyRoadMilestones, TrophyRoadMilestone, TierInfo>(row => row.Tier, row => row.Id, "tier");
        Check<TrophyRoadTierCustomization, TrophyRoadTierCustomizationEntity, TierInfo>(row => row.TierId, row => row.TierId, "tier_id");
        Check<GachaPack, GachaPackEntity, Rules.Wyx.Transactions>(row => row.TransactionId, row => row.Id, "transaction_id");
        Check<GachaPack, GachaPackEntity, Rules.Wyx.Products>(row => row.Id, row => row.Id, "id");
        Check<ProductsExtension, ProductsExtensionEntity, Rules.Wyx.Properties>(row => row.UnlockedProperty, row => row.ProductName, "unlocked_property");

        // The row type can't be inferred from the table, so callers name it; it must be the type
        // of T's values, or the cast fails.
        void Check<T, R, Target>(Func<R, object?> reference, Func<R, object> key, string column)
            where T : class, ITable
            where Target : class, ITable
        {
            var target = (System.Collections.IDictionary)tables.Get<Target>();
            // Null refers to nothing and passes. A nullable number is boxed as the plain number,
            // so an int? of 5 finds the int key 5.
            foreach (var row in ((System.Collections.IDictionary)tables.Get<T>()).Values.Cast<R>())
                if (reference(row) is { } named && !target.Contains(named))
                    problems.Add<T>(key(row), column, $"{typeof(Target).Name} has no row \"{named}\"");
        }
    }

    /// <summary>Follows the references that the row classes hold.</summary>
    private static void CheckDeclared(ITableProvider tables, TableRuntimeInfo info, Problems problems)
    {
        // The table's type is known only at run time, so Find is called by reflection. It is
        // sought by name alone: an overload of Find would make this call ambiguous.
        var table = (System.Collections.IDictionary)typeof(ITableProvider).GetMethod(nameof(ITableProvider.Find))!.MakeGenericMethod(info.TableType).Invoke(tables, [])!;
        foreach (var field in ConfigurationUtils.GetReferences(info.Schema.EntityType))
        {
            foreach (System.Collections.DictionaryEntry row in table)
            {
                var reference = (IForeignKeyValue)field.GetValue(row.Value)!;
                // What is left out refers to nothing.
                if (reference.Key is null) continue;
                // Reading Val does the lookup, and its exception is the only sign of a missing
                // row, so the discarded read must stay. Catching it per row lets the remaining
                // rows be checked.
                try
                {
                    _ = reference.Val;
                }
                catch (KeyNotFoundException error)
                {
                    problems.Add(info.TableType, row.Key, null, error.Message);
                }
            }
        }
    }
}
