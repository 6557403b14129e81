using Rules.Configuration;
using Rules.Expressions;
using Rules.Tables;
using Rules.Wyx;

namespace Rules.Economy;

public readonly record struct WalletValue(string Product, string Property, long Value);

/// <param name="Row">The row of the table.</param>
/// <param name="Cost">What it takes from the wallet; nothing when it is free or paid in the store.</param>
/// <param name="Bundle">What it grants.</param>
/// <param name="IsPaidInStore">Real money pays it.</param>
public sealed record Trade(Transaction Row, IReadOnlyList<WalletValue> Cost, IReadOnlyList<WalletValue> Bundle, bool IsPaidInStore);

/// <param name="Id">The tier.</param>
/// <param name="Order">Its number, from 1.</param>
/// <param name="Trophies">What opens it.</param>
public sealed record Stadium(string Id, int Order, int Trophies);

/// <summary>What accounts read of the tables. Any number of accounts may share it.</summary>
public sealed class EconomyData
{
    public const string Coin = "coin", Cash = "cash", Amount = "amount", Cards = "cards", Level = "level";

    private readonly Dictionary<string, Trade> trades;
    private readonly ILookup<string, WalletValue> bundles;

    public EconomyData(ITableProvider tables, EconomyNumbers numbers)
    {
        Numbers = numbers;
        Bank = tables.Get<PointsBankSettings>()[0];
        Wallets = tables.Get<Settings>().Values.First();
        PrizeRoad = [.. tables.Get<PrizeRoadTiers>().Values.OrderBy(prize => prize.TierId)];
        IsPrizeRoadEndless = tables.Get<PrizeRoadSettings>()[PrizeRoad[0].PrizeRoadId].ResetOnClaim;
        TrophyRoad = [.. tables.Get<TrophyRoadMilestones>().Values.OrderBy(milestone => milestone.Points)];
        Levels = tables.Get<LevelProgression>();
        Stadiums = [.. TrophyRoad.Where(milestone => milestone.Type == "tier")
            .Select(milestone => new Stadium(milestone.Tier, tables.Get<TierInfo>()[milestone.Tier].Order, milestone.Points))];

        bundles = tables.Get<BundleProducts>().Values.ToLookup(row => row.BundleName, row => new WalletValue(row.ProductName, row.PropertyName, row.Value));
        var costs = tables.Get<ProductsCosts>().Values.ToLookup(row => row.CostName, row => new WalletValue(row.ProductName, row.PropertyName, row.Value));
        trades = tables.Get<Transactions>().ToDictionary(row => row.Key, row => new Trade(
            row.Value, [.. costs[row.Value.CostName ?? ""]], [.. bundles[row.Value.BundleName ?? ""]], tables.Get<InappCosts>().ContainsKey(row.Value.CostName ?? "")));
        Packs = new PackCatalogue(tables, Stadiums);
    }

    /// <summary>For conditions and prices of the tables that change with the time.</summary>
    public DefaultExpressionSolver Solver { get; init; } = new();

    public EconomyNumbers Numbers { get; }
    public PackCatalogue Packs { get; }
    public PointsBankSetting Bank { get; }

    /// <summary>What wallets begin with.</summary>
    public Setting Wallets { get; }

    public LevelProgression Levels { get; }

    /// <summary>In the order of their points.</summary>
    public IReadOnlyList<PrizeRoadTier> PrizeRoad { get; }

    /// <summary>It begins again when all its prizes are claimed.</summary>
    public bool IsPrizeRoadEndless { get; }

    /// <summary>In the order of their points.</summary>
    public IReadOnlyList<TrophyRoadMilestone> TrophyRoad { get; }

    /// <summary>In the order of their trophies.</summary>
    public IReadOnlyList<Stadium> Stadiums { get; }

    public Trade? FindTrade(string name) => trades.GetValueOrDefault(name);

    public IEnumerable<WalletValue> ContentOf(string bundle) => bundles[bundle];

    public static string UnlockOf(string product) => $"{product}_unlock";

    public static string UpgradeOf(string product, int level) => $"{product}_upgrade_level_{level}";

    /// <summary>Place in <see cref="Stadiums"/> of the best one that so many trophies open.</summary>
    public int StadiumAt(int trophies)
    {
        var stadium = 0;
        while (stadium + 1 < Stadiums.Count && Stadiums[stadium + 1].Trophies <= trophies) stadium++;
        return stadium;
    }

    /// <summary>
    /// Mean level of the opponents' footballers. It comes from the trophies, never from the player's own squad: else no upgrade would win anything.
    /// </summary>
    public double OpponentLevelAt(int trophies)
    {
        var stadium = StadiumAt(trophies);
        var from = Stadiums[stadium].Trophies;
        var to = stadium + 1 < Stadiums.Count ? Stadiums[stadium + 1].Trophies : TrophyRoad[^1].Points;
        var levels = Numbers.OpponentLevels;
        return levels[stadium] + (levels[stadium + 1] - levels[stadium]) * Math.Min(1, (double)(trophies - from) / (to - from));
    }
}
