/*
 * Joins three tables into one description of a pack: the pack's row names its title and bundle,
 * the bundle's row gives the asset key, and the item rules give the amounts. An unknown pack is
 * null to the lookup, but an exception to whoever asks for the contents.
 */
using Foundation.Config;
using Rules.Tables;

namespace Game.Packs;

/// <summary>Tells of packs what the tables know.</summary>
public static class SoccerGachaPack
{
    /// <summary>Null for an unknown pack.</summary>
    public static GachaPackEntity? GetGachaPackEntity(string packId) => ConfigurationService.Get<GachaPack>().GetValueOrDefault(packId);

    public static GachaPackContents GetGachaPackContents(string packId)
    {
        var pack = GetGachaPackEntity(packId) ?? throw new ArgumentException($"GachaPack has no row for \"{packId}\".", nameof(packId));
        var bundle = ConfigurationService.Get<BundlesExtension>().GetValueOrDefault(pack.BundleName)
            ?? throw new InvalidOperationException($"BundlesExtension has no row for \"{pack.BundleName}\", the bundle of the pack \"{packId}\".");
        // What no rule mentions keeps these starting values.
        var contents = new GachaPackContents(pack.Title, default, 0, 0, 0, default, default, bundle.AssetKey);
        foreach (var rule in ConfigurationService.Get<GachaPackItemRules>().Values.Where(rule => rule.PackId == packId))
        {
            var (category, range) = (rule.ItemCategory, (rule.AmountMin, rule.AmountMax));
            // The first match decides, and case counts; a category that matches none is passed
            // over. A later rule of the same kind replaces the range, while guaranteed cards add
            // up: footballer rules with 1 and 2 rare cards give 3.
            if (category.Contains("coin", StringComparison.Ordinal)) contents = contents with { MinMaxCoins = range };
            else if (category.Contains("cash", StringComparison.Ordinal)) contents = contents with { MinMaxCash = range };
            else if (category.Contains("footballer", StringComparison.Ordinal)) contents = contents with
            {
                MinMaxCardAmount = range,
                RareCardAmount = contents.RareCardAmount + rule.GuaranteedRareAmount,
                EpicCardAmount = contents.EpicCardAmount + rule.GuaranteedEpicAmount,
                LegendaryCardAmount = contents.LegendaryCardAmount + rule.GuaranteedLegendaryAmount,
            };
        }
        return contents;
    }
}
