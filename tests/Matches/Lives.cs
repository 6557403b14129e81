using System.Diagnostics;
using Foundation.Core;
using LocalServer.Accounts;
using LocalServer.Tests;
using Rules.Economy;

namespace Matches;

/// <summary>A robot's days with the game, from the first start on. The seed decides what it presses; how long the server takes does not hang on it.</summary>
internal static class Lives
{
    private const double Speed = 8;

    public static int Run(string folder, int seed, int days, double minutesADay)
    {
        var server = Task.Run(TestServer.StartAsync).Result;
        using var accounts = new AccountStore(Path.Combine(server.Folder, "accounts.db"));
        var chance = new Random(seed);
        var finds = 0;
        Console.WriteLine("day  matches  trophies  coins  level  frame ms  real s  finds");
        for (var day = 1; day <= days; day++)
        {
            var start = Stopwatch.GetTimestamp();
            using var game = new HeadlessGame(Path.Combine(folder, "player"), server.Server.Invitation) { Speed = Speed };
            game.Loop.Clock.UtcNow = () => server.Clock.GetUtcNow().UtcDateTime;
            var robot = new Robot(game, accounts, chance);
            robot.Play(minutesADay * 60);
            var state = accounts.Find(UserService.UserData!.UserId!)!.Economy;
            Console.WriteLine($"{day,3}  {robot.MatchesPlayed,7}  {state.Trophies,8}  {state.Wallet[EconomyData.Coin][EconomyData.Amount],5}  {state.Level,5}  {game.Frames.Average(),8:0.00}  {Stopwatch.GetElapsedTime(start).TotalSeconds,6:0}  {robot.Finds.Count,5}");
            foreach (var find in robot.Finds.Distinct()) Console.WriteLine($"  {find}");
            if (day == days) Console.WriteLine($"pressed: {string.Join(", ", robot.Pressed.OrderByDescending(press => press.Value).Select(press => $"{press.Key} {press.Value}"))}");
            finds += robot.Finds.Count;
            server.Clock.Ahead += TimeSpan.FromDays(1);
        }
        Task.Run(async () => await server.DisposeAsync()).Wait();
        return finds == 0 ? 0 : 1;
    }
}
