/*
 * Simulates many lives for each kind of player and prints one table row for each kind. Run loads
 * the tables and numbers once and shares them among the lives, which run in parallel; Mean, Each
 * and MedianDay then condense the lives into the cells.
 */
using System.Globalization;
using Rules.Configuration;
using Rules.Economy;
using Rules.Tables;

namespace Numbers.Simulations;

/// <summary>Prints how players fare in their first months: the table of docs/economy.md.</summary>
public static class EconomySimulation
{
    private const int Days = 120;

    public static void Run(int lives)
    {
        var tables = new TableFolder(Project.Tables);
        var data = new EconomyData(tables, EconomyNumbers.Load(Project.ServerNumbers));
        var footballers = tables.Get<FootballerInfo>().Values.ToDictionary(footballer => footballer.ProductId);
        Console.WriteLine($"""
            | a day | won % | stadium 2 to {data.Stadiums.Count} on day | footballers on day 1, 7, 30, 120 | deck level on day 7, 30, 60, 120 | upgrades | days without | coins waiting on day 30, 120 |
            |---|---|---|---|---|---|---|---|
            """);
        foreach (var player in Player.All)
        {
            // Life number i gets the seed i + 1, so a run can be repeated and all kinds of players
            // meet the same seeds. The order of the results does not matter to means and medians.
            var all = Enumerable.Range(0, lives).AsParallel().Select(i => new Life(data, footballers, player, (ulong)i + 1, Days)).ToArray();
            Console.WriteLine($"| {player.Name} | {Mean(all, life => 100.0 * life.Days.Sum(day => day.Won) / life.Days.Sum(day => day.Played))} "
                + $"| {string.Join(", ", Enumerable.Range(1, data.Stadiums.Count - 1).Select(stadium => MedianDay(all, stadium)))} "
                + $"| {Each(all, day => day.Footballers, "0", 1, 7, 30, 120)} | {Each(all, day => day.DeckLevel, "0.0", 7, 30, 60, 120)} "
                + $"| {Mean(all, life => life.Upgrades)} | {Mean(all, life => life.Days.Count(day => day.Upgrades == 0))} | {Each(all, day => day.Coins, "0", 30, 120)} |");
        }
    }

    private static string Mean(Life[] lives, Func<Life, double> value, string format = "0") => lives.Average(value).ToString(format, CultureInfo.InvariantCulture);

    /// <summary>
    /// Days count from 1 but the list from 0, and no day may lie beyond the simulated ones.
    /// </summary>
    private static string Each(Life[] lives, Func<Day, double> value, string format, params int[] days) =>
        string.Join(", ", days.Select(day => Mean(lives, life => value(life.Days[day - 1]), format)));

    /// <summary>
    /// A stadium that was not reached stands at day 121, so it sorts last. Of 100 lives the 51st
    /// decides; if that one never got there, a dash is printed.
    /// </summary>
    private static string MedianDay(Life[] lives, int stadium) =>
        lives.Select(life => life.Reached[stadium]).Order().ElementAt(lives.Length / 2) is var day and <= Days ? $"{day}" : "–";
}
