using System.Globalization;
using Foundation.Config;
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
            ConfigurationService.Get<FootballerInfo>()[footballerId].OverrideConfig(footballer);
            ConfigurationService.Get<FootballerStats>()[new FootballerStats.Key(footballerId, Level)].OverrideConfig(footballer);
        }
        foreach (var merge in config.Merges.Values) ConfigurationService.Get<FootballerMerge>()[merge.Id].OverrideConfig(merge);
        foreach (var debuff in config.Debuffs.Values) ConfigurationService.Get<FootballerDebuff>()[debuff.Id].OverrideConfig(debuff);
        ConfigurationService.Get<GameSettings>()[0].OverrideConfig(config.GameSettings.GetConfigAsDictionary());
        foreach (var round in config.Rounds) ConfigurationService.Get<RoundSettings>()[round.Id].OverrideConfig(round);
        ConfigurationService.Get<TierInfo>().Values.First().OverrideConfig(config.Tier);
    }
}
