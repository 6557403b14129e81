using System.Diagnostics;
using Game.Match.Modes;

namespace Robots;

/// <summary>Matches in a row in one run of the game. At the end it must be as small and as fast as after the second.</summary>
internal static class Series
{
    public static int Run(string folder, int count)
    {
        using var server = new ServerProcess(Path.Combine(folder, "server"));
        using var game = new HeadlessGame(Path.Combine(folder, "player"), server.Invitation);
        var player = new MatchPlayer(game);
        game.SignIn();
        var failures = 0;
        var usual = new Dictionary<string, int>();
        Console.WriteLine("match  rounds  seconds  to the first card  home again  result    frame ms  slowest 1%    MB  errors");
        for (var match = 1; match <= count; match++)
        {
            var start = Stopwatch.GetTimestamp();
            game.Frames.Clear();
            game.Errors.Clear();
            player.Play();
            var wayIn = Stopwatch.GetElapsedTime(start).TotalSeconds;
            var gameplay = GameplayManager.Instance!.ActiveGameplay!;
            player.PlayToTheEnd();
            game.Frames.Sort();
            var (mean, slowest) = (game.Frames.Average(), game.Frames[game.Frames.Count * 99 / 100]);
            var megabytes = GC.GetTotalMemory(forceFullCollection: true) / 1e6;
            Console.WriteLine($"{match,5}  {gameplay.CurrentRoundNumber,6}  {Stopwatch.GetElapsedTime(start).TotalSeconds,7:0}  {wayIn,15:0.0} s  {player.WayHome,8:0.0} s  {player.LastResult,-8}  {mean,8:0.00}  {slowest,10:0.0}  {megabytes,4:0}  {game.Errors.Count,6}");
            game.TellErrors();
            failures += game.Errors.Count;
            if (match == 2) usual = CountLeftovers();
        }
        var grown = CountLeftovers().Where(kind => kind.Value > Math.Max(1, usual.GetValueOrDefault(kind.Key))).ToArray();
        foreach (var (way, times) in grown) Console.WriteLine($"more and more is still known, now {times}: {way}");
        return failures == 0 && grown.Length == 0 ? 0 : 1;
    }

    /// <summary>Destroyed things that something still holds, by the way that leads there. Those of the last match are no harm.</summary>
    private static Dictionary<string, int> CountLeftovers() => Leftovers.Find().Values.CountBy(way => way).ToDictionary();
}
