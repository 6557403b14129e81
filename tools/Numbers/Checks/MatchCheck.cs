/*
 * Checks the tables that a match is set up from: bots, positions, the first deck, stadiums and
 * formations. Run does the short checks itself and leaves the deck and the stadiums to a method
 * each. ContentChecks calls it only after ReferenceCheck has found nothing, so footballer and
 * formation ids can be looked up here without asking whether their rows exist.
 */
using Rules.Configuration;
using Rules.Tables;

namespace Numbers.Checks;

/// <summary>Matches can be played in every stadium, and the first deck and the bots are sound.</summary>
public static class MatchCheck
{
    public static void Run(ITableProvider tables, Problems problems)
    {
        // Names the ids that are missing: three bots with the ids 0, 1 and 3 give a problem for 2.
        foreach (var id in Enumerable.Range(0, tables.Get<BotProfiles>().Count).Except(tables.Get<BotProfiles>().Keys))
            problems.Add<BotProfiles>(id, "id", "ids count from 0 without gaps");
        foreach (var bot in tables.Get<BotProfiles>().Values.Where(bot => bot.PictureId.Contains('.')))
            problems.Add<BotProfiles>(bot.Id, "pictureId", "the game adds the file's ending");
        CheckFirstDeck(tables, problems);
        for (var position = 0; position < 4; position++)
        {
            if (!tables.Get<FootballerMerge>().ContainsKey(position)) problems.Add<FootballerMerge>(position, null, "every position needs a row");
            if (!tables.Get<FootballerDebuff>().ContainsKey(position)) problems.Add<FootballerDebuff>(position, null, "every position needs a row");
        }
        if (tables.Get<DeckSettings>()[0].MaxDeckSize != 11) problems.Add<DeckSettings>(0, "max_deck_size", "a deck holds a goalkeeper and ten field players");
        CheckStadiums(tables, problems);
    }

    private static void CheckFirstDeck(ITableProvider tables, Problems problems)
    {
        var start = tables.Get<StartDeck>();
        // The ids must be exactly 0 to Count - 1, in any order in the file. Otherwise start[id]
        // below would ask for rows that don't exist, hence the early return.
        if (!start.Keys.Order().SequenceEqual(Enumerable.Range(0, start.Count)))
        {
            problems.Add<StartDeck>(null, "id", "ids count from 0 without gaps");
            return;
        }
        var types = Enumerable.Range(0, start.Count).Select(id => tables.Get<FootballerInfo>()[start[id].FootballerId].Type).ToArray();
        // The length is tested first, so types[0] is read only when there is one. Fewer distinct
        // footballers than rows means that one stands in the deck twice.
        if (types.Length < 7 || types[0] != "goalkeeper" || types.Count(type => type == "goalkeeper") > 1 || start.Values.DistinctBy(row => row.FootballerId).Count() < types.Length)
            problems.Add<StartDeck>(null, null, "one goalkeeper comes first, then at least six different field players");
    }

    private static void CheckStadiums(ITableProvider tables, Problems problems)
    {
        // The first row in the table's order, not the one with the lowest id or order.
        var first = tables.Get<TierInfo>().Values.First();
        if (first.PreparationPhaseClientDuration <= 5) problems.Add<TierInfo>(first.Id, "preparation_phase_client_duration", "the first row times every match: more than 5 seconds");
        if (first.MatchPhaseDuration < 60) problems.Add<TierInfo>(first.Id, "match_phase_duration", "the first row times every match: at least 60 seconds");
        if (!tables.Get<Formations>()[first.FormationId].RowColumnCount.SequenceEqual([2, 1, 3]))
            problems.Add<TierInfo>(first.Id, "formation_id", "the tutorial plays on a formation of 2, 1 and 3");
        foreach (var tier in tables.Get<TierInfo>().Values)
        {
            if (!tier.StadiumSceneName.StartsWith("Stadium_0", StringComparison.Ordinal)) problems.Add<TierInfo>(tier.Id, "stadium_scene_name", "there is no such stadium");
            // Rounds count from 1 here: a stadium with 3 rounds needs rows for 1, 2 and 3, and a
            // row for round 0 doesn't help.
            foreach (var round in Enumerable.Range(1, tier.NumberOfRounds).Except(tables.Get<RoundSettings>().Values.Select(row => row.Round)))
                problems.Add<TierInfo>(tier.Id, "number_of_rounds", $"RoundSettings has no round {round}");
        }
        foreach (var formation in tables.Get<Formations>().Values)
        {
            if (formation.RowColumnCount.Count != 3) problems.Add<Formations>(formation.FormationId, "row_column_count", "it names defence, midfield and attack");
            // The distances are one per node over all rows: a formation of 2, 1 and 3 needs 6.
            if (formation.NodeCenterDistance.Count != formation.RowColumnCount.Sum()) problems.Add<Formations>(formation.FormationId, "node_center_distance", "every node needs a place");
        }
    }
}
