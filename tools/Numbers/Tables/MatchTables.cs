namespace Numbers.Tables;

/// <summary>The rules of a match, the stadiums' pitches, and the first deck.</summary>
public static class MatchTables
{
    public const int Stadiums = 7;

    /// <summary>Nodes of defence, midfield and attack. The first one is the tutorial's.</summary>
    private static readonly int[][] Formations = [[2, 1, 3], [2, 2, 2], [3, 2, 2], [2, 3, 2], [3, 3, 2], [3, 2, 3], [3, 3, 3]];

    /// <summary>Where the nodes of a line stand across the pitch, by their number.</summary>
    private static readonly Dictionary<int, int[]> Across = new() { [1] = [0], [2] = [-2, 2], [3] = [-3, 0, 3] };

    private static readonly int[] Rounds = [5, 5, 5, 5, 6, 6, 7];
    private static readonly int[] Energy = [5, 4, 5, 5, 6, 6, 7];

    /// <summary>The goalkeeper comes first, then the lines of the deck screen: three forwards, three midfielders, four defenders.</summary>
    private static readonly string[] FirstDeck = ["ludo", "pelle", "olavo", "mirka", "nimba", "finnic", "gaspar", "wendal", "hadrik", "duko", "oskar"];

    public static string TierOf(int stadium) => $"tier_{stadium:00}";

    public static IReadOnlyList<Footballer> FirstDeckOf(IReadOnlyList<Footballer> squad) => [.. FirstDeck.Select(key => Footballer.Find(squad, key))];

    public static void Write(TableWriter tables, IReadOnlyList<Footballer> squad)
    {
        tables.Add("GameSettings", ("id", 0), ("max_conflict_count", 10), ("max_rerolls_per_round", 2), ("min_attack_power_to_exhaust", 0),
            ("min_defense_power_to_exhaust", 0), ("reroll_energy_cost", 0), ("sell_energy_penalty", 1), ("sell_min_energy", 1));
        foreach (var (id, energy) in Energy.Index()) tables.Add("RoundSettings", ("id", id), ("round", id + 1), ("delta_energy", energy));
        for (var stadium = 1; stadium <= Stadiums; stadium++) WriteStadium(tables, stadium);
        tables.Add("DeckSettings", ("id", 0), ("max_deck_size", FirstDeck.Length));
        foreach (var (id, footballer) in FirstDeckOf(squad).Index()) tables.Add("StartDeck", ("id", id), ("footballer_id", footballer.Id));
    }

    private static void WriteStadium(TableWriter tables, int stadium)
    {
        var formation = Formations[stadium - 1];
        tables.Add("Formations", ("formation_id", stadium), ("formations_sprite_name", $"formation_{string.Join('_', formation)}"),
            ("row_column_count", formation), ("node_center_distance", formation.SelectMany(count => Across[count]).ToArray()));
        // The first two stadiums are against bots only; the others begin with three such matches.
        var isBotTier = stadium <= 2;
        tables.Add("TierInfo", ("id", TierOf(stadium)), ("order", stadium), ("stadium_scene_name", $"Stadium_{stadium:00}"), ("formation_id", stadium),
            ("number_of_rounds", Rounds[stadium - 1]), ("is_bot_tier", isBotTier), ("min_bot_matches_per_tier", isBotTier ? 0 : 3),
            ("fallback_tier", TierOf(stadium)), ("preparation_phase_client_duration", 35), ("match_phase_duration", 60));
    }
}
