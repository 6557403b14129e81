/*
 * Turns the designers' sheets into one LevelEditorGameplayConfig. DownloadAndApplyConfigAsync
 * waits for the download and hands the texts to CreateConfigData, which picks each sheet by its
 * index: 0 footballers, 1 powers, 2 star factors, 3 position factors, 4 settings, 5 rounds, 6
 * tier. Sheets are opened through Read, so that a FormatException carries the sheet's number, and
 * lists with a key go through ByCell, which refuses duplicates.
 */
using Rules.LevelEditor;

namespace Game.Match.LevelEditor;

/// <summary>Holds the numbers of the designers' sheets as they were at the start of the match.</summary>
public sealed class LevelEditorGameplayConfigManager
{
    /// <summary>Null until the first download.</summary>
    public LevelEditorGameplayConfig? LevelEditorGameplayConfig { get; set; }

    public async Task DownloadAndApplyConfigAsync()
    {
        await GoogleSheetDownloader.DownloadDataRoutine();
        // The property is set only after the parsing has succeeded; if a sheet is malformed, the
        // exception leaves the former config in place.
        LevelEditorGameplayConfig = CreateConfigData(GoogleSheetDownloader.DownloadedData);
    }

    /// <param name="sheets">Footballers, their powers, factors of stars, factors of strange positions, rules, rounds and tier.</param>
    public static LevelEditorGameplayConfig CreateConfigData(IReadOnlyList<string> sheets) => new(
        ReadFootballers(sheets),
        Read(sheets, 2, ReadFactors<LevelEditorMergeConfig>),
        Read(sheets, 3, ReadFactors<LevelEditorDebuffConfig>),
        Read(sheets, 4, sheet => ReadGameSettings(sheet.GetRow(1))),
        Read(sheets, 5, sheet => RowsOf(sheet).Select(row => new LevelEditorRoundConfig { Id = row.GetCellIntValue(0), delta_energy = row.GetCellIntValue(1) }).ToList()),
        Read(sheets, 6, sheet => ReadTier(sheet.GetRow(1))));

    /// <summary>Whoever made a typing error learns in which sheet.</summary>
    private static T Read<T>(IReadOnlyList<string> sheets, int number, Func<string, T> read)
    {
        try
        {
            // The reader has to finish its enumeration in here. RowsOf is lazy, so a sequence
            // handed back unread would fail later, outside this try, and lose the sheet's number.
            return read(sheets[number]);
        }
        catch (FormatException e)
        {
            throw new FormatException($"Sheet {number}: {e.Message}", e);
        }
    }

    /// <summary>Without the header.</summary>
    private static IEnumerable<string> RowsOf(string sheet) => sheet.GetRows().Skip(1);

    private static Dictionary<string, T> ByCell<T>(int column, IEnumerable<string> rows, Func<string, T> read)
    {
        var found = new Dictionary<string, T>();
        foreach (var row in rows)
        {
            // The row is read before its key is tested, so a malformed duplicate is reported for
            // its bad cell and not as a duplicate.
            if (!found.TryAdd(row.GetCell(column), read(row))) throw new FormatException($"An earlier row is for the same as \"{row}\".");
        }
        return found;
    }

    private static Dictionary<string, LevelEditorFootballerConfig> ReadFootballers(IReadOnlyList<string> sheets)
    {
        // The powers of those who are not on the first sheet may be unfinished.
        var known = Read(sheets, 0, sheet => RowsOf(sheet).Select(row => row.GetCellIntValue(0)).ToHashSet());
        // Groups are filtered before ReadPowers sees them. With footballers 1 and 2 known and
        // power rows for 1, 1 and 3, only the two rows of 1 are parsed further; the row of 3 needs
        // no more than a whole number in its first cell.
        var powers = Read(sheets, 1, sheet => RowsOf(sheet).GroupBy(row => row.GetCellIntValue(0))
            .Where(rows => known.Contains(rows.Key)).ToDictionary(rows => rows.Key, ReadPowers));
        // A footballer without power rows gets an empty dictionary here;
        // LevelEditorLocalConfigOverrider.Override refuses him later, because level 1 is missing.
        return Read(sheets, 0, sheet => ByCell(0, RowsOf(sheet), row => new LevelEditorFootballerConfig
        {
            type = row.GetCellTypeValue(1), cost = row.GetCellIntValue(2), max_stars = row.GetCellIntValue(3),
            stats_per_level = powers.GetValueOrDefault(row.GetCellIntValue(0), []),
        }));
    }

    /// <summary>
    /// The key is the level's text. The rows are those of one footballer, so the same level may
    /// occur again for another one.
    /// </summary>
    private static Dictionary<string, LevelEditorFootballerStatsConfig> ReadPowers(IEnumerable<string> levels) => ByCell(1, levels, row => new LevelEditorFootballerStatsConfig
    {
        attack = row.GetCellIntValue(2), defense = row.GetCellIntValue(3), shoot = row.GetCellIntValue(4), block = row.GetCellIntValue(5),
    });

    /// <summary>
    /// Keyed by the position in column 1, which is what the server looks up; the Id from column 0
    /// is kept because the local tables are found by it.
    /// </summary>
    private static Dictionary<string, T> ReadFactors<T>(string sheet) where T : LevelEditorFactorsConfig, new() => ByCell(1, RowsOf(sheet), row => new T
    {
        Id = row.GetCellIntValue(0), Type = row.GetCellTypeValue(1),
        attack = row.GetCellFloatValue(2), defense = row.GetCellFloatValue(3), shoot = row.GetCellFloatValue(4), block = row.GetCellFloatValue(5),
    });

    private static LevelEditorGameSettingsConfig ReadGameSettings(string row) => new()
    {
        max_conflict_count = row.GetCellIntValue(0), min_attack_power_to_exhaust = row.GetCellIntValue(1), min_defense_power_to_exhaust = row.GetCellIntValue(2),
        reroll_energy_cost = row.GetCellIntValue(3), max_reroll = row.GetCellIntValue(4),
    };

    private static LevelEditorTierInfoConfig ReadTier(string row) => new()
    {
        number_of_rounds = row.GetCellIntValue(0), preparation_phase_duration = row.GetCellIntValue(1), match_phase_duration = row.GetCellIntValue(2),
    };
}
