using System.Text.Json;

namespace LocalServer.Accounts;

/// <summary>What players have learned. The game itself keeps it up to date, as a setting of theirs.</summary>
internal static class Tutorial
{
    public const string Setting = "ftue", NothingLearned = "empty";

    private static readonly string[] Lessons =
    [
        "match01_round01_ftue", "match01_round02_ftue", "match01_round03_ftue", "match02_round01_ftue", "match02_round02_ftue",
        "mainMenu_reward_claim_ftue", "deck_cards_upgrade_ftue", "play_another_match_ftue", "trophy_road_ftue",
    ];

    public static string AllLearned { get; } = JsonSerializer.Serialize(Lessons.ToDictionary(lesson => lesson, _ => true));

    /// <summary>Whoever has played before there was anything to learn needs no lessons.</summary>
    public static void SkipForVeteran(AccountRecord record)
    {
        if (record.Matches.Count > 0 && record.Settings.GetValueOrDefault(Setting) == NothingLearned) record.Settings[Setting] = AllLearned;
    }
}
