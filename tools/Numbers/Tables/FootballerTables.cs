namespace Numbers.Tables;

/// <summary>Footballers, their powers at each level, and what stars and foreign lines do to them.</summary>
public static class FootballerTables
{
    private const int Levels = 12;

    /// <summary>What each level adds to all powers, as a part of those at level 1.</summary>
    private const double Growth = 0.03;

    /// <summary>Powers at cost 2, common, level 1.</summary>
    private static readonly Dictionary<string, Powers> Base = new()
    {
        ["defender"] = new(16, 31, 12, 14),
        ["midfielder"] = new(30.5, 29.5, 20, 8),
        ["forward"] = new(29, 14, 31, 5),
    };

    private static readonly Dictionary<int, double> ByCost = new() { [1] = 0.82, [2] = 0.93, [3] = 1.02, [4] = 1.10, [5] = 1.17 };

    private static readonly Dictionary<string, double> ByRarity = new() { ["common"] = 1, ["rare"] = 1.03, ["epic"] = 1.06, ["legendary"] = 1.09 };

    private static readonly Dictionary<string, Powers> Styles = new()
    {
        ["even"] = new(1, 1, 1, 1),
        // Defenders.
        ["stopper"] = new(0.85, 1.08, 0.8, 1),
        ["libero"] = new(1.5, 0.97, 1.2, 0.9),
        ["tower"] = new(0.8, 0.98, 0.9, 1.7),
        // Midfielders.
        ["maker"] = new(1.1, 0.9, 1.05, 0.9),
        ["winner"] = new(0.9, 1.1, 0.85, 1.3),
        ["shooter"] = new(0.98, 0.94, 1.3, 0.7),
        // Forwards.
        ["poacher"] = new(0.92, 0.8, 1.12, 0.8),
        ["dribbler"] = new(1.1, 0.9, 0.92, 0.8),
        ["presser"] = new(0.99, 1.6, 0.96, 1.3),
    };

    /// <summary>
    /// Which powers make a footballer better on his own line, in the order of the table: block helps in goal and in defence only, and defenders hardly ever shoot.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, int[]> UsefulPowers = new Dictionary<string, int[]>
    {
        ["goalkeeper"] = [3], ["defender"] = [0, 1, 3], ["midfielder"] = [0, 1, 2], ["forward"] = [0, 1, 2],
    };

    private readonly record struct Powers(double Attack, double Defense, double Shoot, double Block)
    {
        public double[] Values => [Attack, Defense, Shoot, Block];
    }

    public static void Write(TableWriter tables, IReadOnlyList<Footballer> squad)
    {
        foreach (var footballer in squad)
        {
            tables.Add("FootballerInfo", ("id", footballer.Id), ("product_id", footballer.Key), ("display_name", footballer.Name),
                ("country_code", footballer.Country), ("type", footballer.Position), ("rarity", footballer.Rarity),
                ("energy_cost", footballer.Cost), ("max_stars", footballer.MaxStars));
            WriteStats(tables, footballer);
        }
        // Goalkeeper, defender, forward, midfielder.
        Factors(tables, "FootballerMerge", (1, 1, 1), (1.15f, 1.3f, 1.15f), (1.3f, 1.15f, 1.25f), (1.12f, 1.12f, 1.2f));
        Factors(tables, "FootballerDebuff", (1, 1, 1), (0.65f, 0.65f, 1), (0.65f, 0.65f, 1), (0.75f, 0.75f, 1));
    }

    /// <summary>Powers never fall from one level to the next, and at least one of the useful ones grows.</summary>
    private static void WriteStats(TableWriter tables, Footballer footballer)
    {
        var useful = footballer.Choose(UsefulPowers, footballer.Position);
        int[] before = [0, 0, 0, 0];
        for (var level = 1; level <= Levels; level++)
        {
            var exact = PowersAt(footballer, level);
            int[] now = [.. exact.Zip(before, (power, last) => Math.Max((int)(power + 0.5), last))];
            if (useful.All(i => now[i] == before[i])) now[useful.MaxBy(i => exact[i] - now[i])]++;
            before = now;
            tables.Add("FootballerStats", ("footballer_id", footballer.Id), ("level", level),
                ("attack", now[0]), ("defense", now[1]), ("shoot", now[2]), ("block", now[3]));
        }
    }

    private static double[] PowersAt(Footballer footballer, int level)
    {
        if (footballer.Position == "goalkeeper")
        {
            var grown = 1 + footballer.Growth * (level - 1);
            return [6 * grown, 9 * grown, 4 * grown, 1.04 * footballer.Block * grown];
        }
        var factor = footballer.Choose(ByCost, footballer.Cost) * footballer.Choose(ByRarity, footballer.Rarity) * footballer.Tuning * (1 + Growth * (level - 1));
        return [.. Base[footballer.Position].Values.Zip(footballer.Choose(Styles, footballer.Style).Values, (power, style) => power * style * factor)];
    }

    private static void Factors(TableWriter tables, string table, params (float Attack, float Defense, float Shoot)[] positions)
    {
        foreach (var (id, (attack, defense, shoot)) in positions.Index())
            tables.Add(table, ("id", id), ("attack", attack), ("defense", defense), ("shoot", shoot), ("block", 1f));
    }
}
