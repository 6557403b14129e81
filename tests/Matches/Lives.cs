/*
 * Lets a robot play a number of days against a test server and prints one line of figures for each
 * day. Game and server share one fake clock, which moves with the game's steps and jumps a day
 * between sessions. Each day starts a new game on the same player folder, so progress carries over
 * through what is saved there and on the server. The result is an exit code: 0 if the robot found
 * nothing, otherwise 1.
 */
using System.Diagnostics;
using Foundation.Core;
using Game.Match.Modes;
using LocalServer.Accounts;
using LocalServer.Tests;
using Microsoft.Extensions.Time.Testing;
using Rules.Economy;

namespace Matches;

/// <summary>A robot's days with the game, from the first start on. The seed decides what it presses; how long the server takes does not hang on it.</summary>
internal static class Lives
{
    private const double Speed = 60;

    public static int Run(string folder, int seed, int days, double minutesADay)
    {
        var time = new FakeTimeProvider(TimeProvider.System.GetUtcNow());
        // Task.Run keeps the awaits inside off this thread's context, so blocking on the result
        // cannot hold them up.
        var server = Task.Run(() => StartServerAsync(time)).Result;
        // Opens the server's own database file, so the printed figures are what the server has
        // stored, not what the game believes.
        using var accounts = new AccountStore(Path.Combine(server.Folder, "accounts.db"));
        // One generator serves all days: what is drawn on the first shifts what is drawn on the
        // second.
        var chance = new Random(seed);
        var finds = 0;
        Console.WriteLine("day  player    won  drawn  lost  trophies  coins  level  squad  frame ms  home ms       MB  real s  finds");
        for (var day = 1; day <= days; day++)
        {
            var start = Stopwatch.GetTimestamp();
            using var game = new HeadlessGame(Path.Combine(folder, "player"), server.Server.Invitation, "--fake-login", "child") { Speed = Speed };
            game.Loop.Clock.UtcNow = () => time.GetUtcNow().UtcDateTime;
            // Advancing the fake clock runs the timers that have come due. Waiting for it keeps
            // the game from taking its next step before they have run.
            game.Stepped += seconds => Task.Run(() => time.Advance(seconds)).Wait();
            var robot = new Robot(game, accounts, chance);
            robot.Play(minutesADay * 60);
            int Count(MatchResultType result) => robot.Matches.Count(ended => ended == result);
            var record = accounts.Find(UserService.UserData!.UserId!)!;
            Console.WriteLine($"{day,3}  {record.Id[..8]}  {Count(MatchResultType.Win),3}  {Count(MatchResultType.Draw),5}  {Count(MatchResultType.Lose),4}  {record.Economy.Trophies,8}  {record.Economy.Wallet[EconomyData.Coin][EconomyData.Amount],5}  {record.Economy.Level,5}  {LevelOfSquad(record.Economy),5:0.0}  "
                + $"{game.Frames.Average(),8:0.00}  {robot.HomeFrames.FirstOrDefault():0.00} to {robot.HomeFrames.LastOrDefault():0.00}  {GC.GetTotalMemory(forceFullCollection: true) / 1e6,3:0}  {Stopwatch.GetElapsedTime(start).TotalSeconds,6:0}  {robot.Finds.Count,5}");
            // Repeated finds are printed once, but the column above and the total below count each
            // of them.
            foreach (var find in robot.Finds.Distinct()) Console.WriteLine($"  {find}");
            if (day == days) Console.WriteLine($"pressed: {string.Join(", ", robot.Pressed.OrderByDescending(press => press.Value).Select(press => $"{press.Key} {press.Value}"))}");
            finds += robot.Finds.Count;
            // AdjustTime sets the clock forward as one sets a wall clock, whereas Advance would
            // run timers through the whole day.
            time.AdjustTime(time.GetUtcNow() + TimeSpan.FromDays(1));
        }
        Task.Run(async () => await server.DisposeAsync()).Wait();
        return finds == 0 ? 0 : 1;
    }

    /// <summary>Of the ten best footballers: who plays to win fields them.</summary>
    private static double LevelOfSquad(AccountState state) => state.Wallet.Values.Select(product => product.GetValueOrDefault(EconomyData.Level)).OrderDescending().Take(10).Average();

    /// <summary>The server's time is the game's, so that nobody is too late however fast the frames go.</summary>
    private static async Task<TestServer> StartServerAsync(TimeProvider time)
    {
        var server = await TestServer.StartAsync();
        // Settings are read when the server starts, hence the restart that follows.
        server.Settings = server.Settings with { Clock = time, PauseLength = 1 };
        await server.RestartAsync();
        return server;
    }
}
