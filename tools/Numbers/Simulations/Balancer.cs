using System.Globalization;
using System.Text.RegularExpressions;
using Numbers.Tables;
using Rules.Configuration;
using Rules.Matches;

namespace Numbers.Simulations;

/// <summary>Evens out single footballers: nudges the tuning of each towards the points that his rarity shall make.</summary>
public static class Balancer
{
    private const double Weakest = 0.92, Strongest = 1.25, LargestStep = 0.05;

    /// <summary>Of 100, for squads that hold such a footballer.</summary>
    private static readonly Dictionary<string, double> WantedPoints = new() { ["common"] = 49.3, ["rare"] = 49.8, ["epic"] = 50.7, ["legendary"] = 52 };

    public static void Run(int count)
    {
        var points = new MatchSimulation(new MatchData(new TableFolder(Project.Tables)), count).PointsByFootballer();
        var text = File.ReadAllText(Project.Footballers);
        foreach (var footballer in Footballer.LoadAll().Where(footballer => footballer.Position != "goalkeeper"))
        {
            var missing = WantedPoints[footballer.Rarity] - points[footballer.Id];
            // A midfielder is in more duels, so less power does as much.
            var step = Math.Clamp(missing * (footballer.Position == "midfielder" ? 0.015 : 0.035), -LargestStep, LargestStep);
            var tuning = Math.Round(Math.Clamp(footballer.Tuning * (1 + step), Weakest, Strongest), 3);
            text = Regex.Replace(text, $"(\"key\": \"{footballer.Key}\".*\"tuning\": )[0-9.]+", $"${{1}}{tuning.ToString(CultureInfo.InvariantCulture)}");
            Console.WriteLine($"{footballer.Name,-10} {points[footballer.Id]:0.0} points, tuning {footballer.Tuning} -> {tuning}");
        }
        File.WriteAllText(Project.Footballers, text);
        AllTables.Write(Project.Tables);
    }
}
