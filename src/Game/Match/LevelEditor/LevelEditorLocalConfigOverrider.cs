/*
 * Copies a parsed LevelEditorGameplayConfig into the tables that ConfigurationService holds, so
 * that the running game shows the same numbers as the server gets. Rows are changed in place and
 * none are added: RowOf finds each row by its key or throws a FormatException with the sheet's
 * number. The numbers passed to RowOf must match the indexes used in
 * LevelEditorGameplayConfigManager.CreateConfigData.
 */
using System.Globalization;
using Foundation.Config;
using Rules.Configuration;
using Rules.Tables;

namespace Game.Match.LevelEditor;

/// <summary>Writes the designers' numbers over the tables in memory.</summary>
public static class LevelEditorLocalConfigOverrider
{
    /// <summary>Others are the server's business.</summary>
    private const int Level = 1;

    public static void Override(LevelEditorGameplayConfig config)
    {
        foreach (var (id, footballer) in config.Footballers)
        {
            var footballerId = int.Parse(id, CultureInfo.InvariantCulture);
            // Tested before either row of this footballer is touched. The key is compared as text,
            // so the level's cell must read exactly "1".
            if (!footballer.stats_per_level.ContainsKey($"{Level}")) throw new FormatException($"Sheet 1: Footballer {id} has no level {Level}.");
            RowOf(ConfigurationService.Get<FootballerInfo>(), footballerId, 0).OverrideConfig(footballer);
            RowOf(ConfigurationService.Get<FootballerStats>(), new FootballerStats.Key(footballerId, Level), 0).OverrideConfig(footballer);
        }
        foreach (var merge in config.Merges.Values) RowOf(ConfigurationService.Get<FootballerMerge>(), merge.Id, 2).OverrideConfig(merge);
        foreach (var debuff in config.Debuffs.Values) RowOf(ConfigurationService.Get<FootballerDebuff>(), debuff.Id, 3).OverrideConfig(debuff);
        ConfigurationService.Get<GameSettings>()[0].OverrideConfig(config.GameSettings.GetConfigAsDictionary());
        foreach (var round in config.Rounds) RowOf(ConfigurationService.Get<RoundSettings>(), round.Id, 5).OverrideConfig(round);
        // Sheet 6 names no tier, so its numbers go to the first one in the table.
        ConfigurationService.Get<TierInfo>().Values.First().OverrideConfig(config.Tier);
    }

    /// <summary>Whoever wrote a number that the game does not have learns in which sheet.</summary>
    private static TRow RowOf<TKey, TRow>(Table<TKey, TRow> table, TKey key, int sheet) where TKey : notnull where TRow : class, new() =>
        table.GetValueOrDefault(key) ?? throw new FormatException($"Sheet {sheet}: The game has no row \"{key}\".");
}
