using System.Globalization;
using Rules.Configuration;
using Rules.Matches;
using Rules.Tables;

namespace LocalServer.LevelEditor;

/// <summary>The numbers of matches as sheets of comma-separated text. Designers change the files; one that is deleted begins anew from the tables.</summary>
internal sealed class Sheets(ITableProvider tables, string folder)
{
    /// <summary>Whoever builds a round takes the time he needs.</summary>
    private const int PreparationSeconds = 3600;

    private static readonly string[] Files = ["0-footballers", "1-powers", "2-stars", "3-strange-positions", "4-rules", "5-energy", "6-match"];

    private static readonly Dictionary<int, string> Types =
        new[] { "goalkeeper", "defender", "midfielder", "forward" }.ToDictionary(type => Lines.OfType(type).PositionId());

    /// <summary>As the designers have left it.</summary>
    public string? Read(int number)
    {
        if (Write(number) is not { } sheet) return null;
        var file = Path.Combine(folder, Files[number] + ".csv");
        if (!File.Exists(file))
        {
            Directory.CreateDirectory(folder);
            File.WriteAllText(file, sheet);
        }
        // It may still be open in the program that edits it.
        using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        // Such programs end the last line, too.
        return reader.ReadToEnd().TrimEnd();
    }

    /// <param name="number">From 0 to 6.</param>
    /// <returns>A header and the rows, without a last line break; null when there is no such sheet.</returns>
    private string? Write(int number) => number switch
    {
        0 => Sheet("id,type,cost,max stars", tables.Get<FootballerInfo>().Values.Select(row => $"{row.Id},{row.Type},{row.EnergyCost},{row.MaxStars}")),
        1 => Sheet("id,level,attack,defense,shoot,block", tables.Get<FootballerStats>().Values,
            row => $"{row.FootballerId},{row.Level},{row.Attack},{row.Defense},{row.Shoot},{row.Block}"),
        2 => Sheet("id,type,attack,defense,shoot,block", tables.Get<FootballerMerge>().Values.Select(row => Factors(row.Id, row.Attack, row.Defense, row.Shoot, row.Block))),
        3 => Sheet("id,type,attack,defense,shoot,block", tables.Get<FootballerDebuff>().Values.Select(row => Factors(row.Id, row.Attack, row.Defense, row.Shoot, row.Block))),
        4 => Sheet("most events,least attack power,least defense power,reroll cost,most rerolls", [tables.Get<GameSettings>()[0]],
            row => $"{row.MaxConflictCount},{row.MinAttackPowerToExhaust},{row.MinDefensePowerToExhaust},{row.RerollEnergyCost},{row.MaxRerollsPerRound}"),
        5 => Sheet("id,energy", tables.Get<RoundSettings>().Values.Select(row => $"{row.Id},{row.DeltaEnergy}")),
        6 => Sheet("rounds,preparation seconds,match seconds", tables.Get<TierInfo>().Values.Take(1), row => $"{row.NumberOfRounds},{PreparationSeconds},{row.MatchPhaseDuration}"),
        _ => null,
    };

    private static string Factors(int id, float attack, float defense, float shoot, float block) =>
        string.Create(CultureInfo.InvariantCulture, $"{id},{Types[id]},{attack},{defense},{shoot},{block}");

    private static string Sheet<T>(string header, IEnumerable<T> rows, Func<T, string> write) => Sheet(header, rows.Select(write));

    private static string Sheet(string header, IEnumerable<string> rows) => string.Join('\n', rows.Prepend(header));
}
