/*
 * Checks that packs have what it takes to fill them and that their transactions cover the
 * stadiums. Rules are grouped by pack and transaction names are gathered in a set first, so that
 * each pack can be held against both.
 */
using Rules.Configuration;
using Rules.Tables;
using Rules.Wyx;

namespace Numbers.Checks;

/// <summary>Packs can be filled, and those of the shop are sold in every stadium.</summary>
public static class PackCheck
{
    public static void Run(ITableProvider tables, Problems problems)
    {
        var packs = tables.Get<GachaPack>();
        foreach (var product in tables.Get<Products>().Values.Where(product => product.Type is "gacha" or "gacha_card" && !packs.ContainsKey(product.Name)))
            problems.Add<Products>(product.Name, null, "GachaPack has no row for it");

        var rules = tables.Get<GachaPackItemRules>().Values.ToLookup(rule => rule.PackId);
        var sold = packs.Values.Select(pack => pack.TransactionId).ToHashSet();
        foreach (var pack in packs.Values)
        {
            // Exactly one: a missing rule and a second one are both reported.
            foreach (var category in new[] { "coin", "footballer" })
                if (rules[pack.Id].Count(rule => rule.ItemCategory == category) != 1) problems.Add<GachaPack>(pack.Id, null, $"it needs one rule for \"{category}\"");
            if (pack.TransactionId is not { } name) continue;
            // The part after the last underscore is replaced by each stadium's order. With
            // stadiums 1 to 3, "boot_2" asks for "boot_1", "boot_2" and "boot_3", so the name must
            // hold an underscore.
            foreach (var tier in tables.Get<TierInfo>().Values.Where(tier => !sold.Contains($"{name[..name.LastIndexOf('_')]}_{tier.Order}")))
                problems.Add<GachaPack>(pack.Id, "transaction_id", $"such packs are not sold in stadium {tier.Order}");
        }
        foreach (var rule in tables.Get<GachaPackItemRules>().Values)
        {
            if (rule.AmountMin > rule.AmountMax) problems.Add<GachaPackItemRules>(rule.Id, "amount_min", "it is above amount_max");
            // The smallest draw must have room for all guaranteed cards: 1 + 1 + 1 is too many for
            // a minimum of 2.
            if (rule.GuaranteedRareAmount + rule.GuaranteedEpicAmount + rule.GuaranteedLegendaryAmount > rule.AmountMin)
                problems.Add<GachaPackItemRules>(rule.Id, "amount_min", "more cards are guaranteed than there are");
        }
        var firstDeck = tables.Get<StartDeck>().Values.Select(row => tables.Get<FootballerInfo>()[row.FootballerId].ProductId);
        if (!tables.Get<GachaFTUE>().Keys.Intersect(firstDeck).Any())
            problems.Add<GachaFTUE>(null, null, "the first pack must make a footballer of the first deck ready for an upgrade");
    }
}
