/*
 * Joins the milestone table with the tables for looks, tiers, formations and products into objects
 * that the views can show without further lookups. Each row becomes either a stadium or a reward,
 * and the player's points decide whether it is locked or claimed. For rewards, DescribeReward
 * follows the transaction to its bundle to find the product, amount and picture.
 */
using System.Globalization;
using Engine;
using Foundation.Config;
using Foundation.Economy;
using Game.Packs;
using Game.Progression;
using Rules.Tables;

namespace Game.App;

/// <summary>Builds the road's milestones out of the tables.</summary>
public sealed class TrophyRoadDataProvider : ITrophyRoadDataProvider
{
    /// <summary>
    /// A row of any type other than StadiumType is treated as a reward.
    /// </summary>
    private const string StadiumType = "tier", BootsBundle = "alwaysOverridenBundle";

    /// <summary>
    /// Here claimableRewards holds the points at which rewards wait, not the ids of milestones. The
    /// list keeps the order of the table's values.
    /// </summary>
    public List<ITrophyRoadMilestone> GetMilestonesDataFromConfig(uint points, IReadOnlyCollection<uint> claimableRewards) =>
    [
        .. ConfigurationService.Get<TrophyRoadMilestones>().Values.Select(row => row.Type == StadiumType
            ? CreateStadiumMilestone(row, points)
            : CreateRewardMilestone(row, points, claimableRewards)),
    ];

    private static ITrophyRoadMilestone CreateStadiumMilestone(TrophyRoadMilestone row, uint points)
    {
        // The row's tier is the key to both its look and its rules; the rules in turn name the
        // formation.
        var look = ConfigurationService.Get<TrophyRoadTierCustomization>()[row.Tier];
        var tier = ConfigurationService.Get<TierInfo>()[row.Tier];
        var formation = ConfigurationService.Get<Formations>()[tier.FormationId];
        return new TrophyRoadStadiumMilestone
        {
            Id = (uint)row.Id,
            PointsRequired = (uint)row.Points,
            IsLocked = points < row.Points,
            IsClaimed = points >= row.Points,
            TierId = row.Tier,
            TierIdNumber = tier.Order.ToString(CultureInfo.InvariantCulture),
            StadiumName = look.StadiumName,
            StadiumAssetName = look.StadiumIconName,
            StadiumBackgroundAssetName = look.StadiumBackground,
            FootballersIds = GetFootballersForTier(row.Tier),
            NumberOfRounds = (uint)tier.NumberOfRounds,
            Formation = string.Join('-', formation.RowColumnCount),
            FormationAssetName = formation.FormationsSpriteName,
        };
    }

    /// <summary>
    /// The tier's id doubles as the id of its loot groups. Premium products are left out, so the
    /// stadium does not list them among those who join.
    /// </summary>
    private static List<string> GetFootballersForTier(string tier)
    {
        var products = ConfigurationService.Get<ProductsExtension>();
        return [.. ConfigurationService.Get<GachaItemLootGroups>().Values
            .Where(group => group.Id == tier && !products[group.ProductName].Premium).Select(group => group.ProductName)];
    }

    private static ITrophyRoadMilestone CreateRewardMilestone(TrophyRoadMilestone row, uint points, IReadOnlyCollection<uint> claimableRewards)
    {
        var look = ConfigurationService.Get<TrophyRoadTierCustomization>()[row.Tier];
        var reward = DescribeReward(row.RewardTransaction ?? "");
        return new TrophyRoadRewardMilestone
        {
            Id = (uint)row.Id,
            PointsRequired = (uint)row.Points,
            IsLocked = points < row.Points,
            IsClaimed = points >= row.Points && !claimableRewards.Contains((uint)row.Points),
            TransactionId = row.RewardTransaction ?? "",
            GlowColor = GetColorFromHex(look.RewardAdditiveHex),
            BackgroundColor = GetColorFromHex(look.RewardBackgroundHex),
            DarkOverlayColor = GetColorFromHex(look.RewardDarkHex),
            ProductId = reward.Product,
            LocalizedName = WyxUtils.GetLocalizedProductName(reward.Product),
            Value = reward.Value,
            ProductType = reward.Type,
            RewardAssetName = reward.Asset,
        };
    }

    /// <summary>
    /// A text that is no colour gives the default colour and does not stop the road from being
    /// built.
    /// </summary>
    private static Color GetColorFromHex(string hex) => Color.TryParse(hex, out var color) ? color : default;

    private static (string Product, string Type, long Value, string Asset) DescribeReward(string transactionName)
    {
        // An unknown transaction ends the building of the whole list with its name in the message,
        // since a reward without a bundle could not be described.
        var bundle = WyxHelper.GetTransaction(transactionName)?.Bundle
            ?? throw new InvalidOperationException($"Trophy road: there is no transaction \"{transactionName}\".");
        // Checked before the bundle's products are read, because here the amount comes from the
        // name and the picture from the bundle's own entry.
        if (bundle.Name == BootsBundle)
            return ("boots", "currency", TrailingNumber(transactionName), ConfigurationService.Get<BundlesExtension>()[BootsBundle].AssetKey);
        // Only the first product is described, even if the bundle holds several.
        var first = bundle.ProductPropertyValues.GetValues().First();
        var (product, type) = (first.Product, first.Product.Type ?? "");
        // Ordinary products show their own amount. One without an entry in the table gets an empty
        // asset name.
        if (!product.IsGacha() && !product.IsGachaCard())
            return (product.Name, type, first.Value, ConfigurationService.Get<ProductsExtension>().GetValueOrDefault(product.Name)?.AssetKey ?? "");
        // Packs and cards both take their picture from the pack. For a pack the value is how many
        // packs there are, for a card the largest number of cards it can give.
        var pack = SoccerGachaPack.GetGachaPackContents(product.Name);
        // Cards count by themselves, not by their pack.
        return (product.Name, type, product.IsGachaCard() ? pack.MinMaxCardAmount.Max : first.Value, pack.PackAsset);
    }

    // The server decides such a bundle's content; the transaction's name ends in the amount.
    private static long TrailingNumber(string name) =>
        long.TryParse(name.AsSpan(name.AsSpan().TrimEnd("0123456789").Length), CultureInfo.InvariantCulture, out var number) ? number : 0;
}
