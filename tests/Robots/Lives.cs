using System.Diagnostics;
using Foundation.Core;
using Game.Match.Modes;
using LocalServer.Accounts;
using Microsoft.Extensions.Time.Testing;
using Rules.Economy;

namespace Robots;

/// <summary>A robot's days with the game, from the first start on. The seed decides what it presses; how long the server takes does not hang on it.</summary>
internal sealed class Lives : IDisposable
{
    private const double Speed = 60;

    private readonly FakeTimeProvider time = new(TimeProvider.System.GetUtcNow());
    private readonly string player;
    private readonly Random chance;
    private readonly bool isRough;
    private readonly TestServer server;
    private readonly AccountStore accounts;
    private readonly Lines lines;
    private readonly Dictionary<string, int> pressed = [];

    private Lives(string folder, int seed, bool isRough)
    {
        (player, chance, this.isRough) = (Path.Combine(folder, "player"), new Random(seed), isRough);
        server = Task.Run(() => StartServerAsync(time)).Result;
        accounts = new AccountStore(Path.Combine(server.Folder, "accounts.db"));
        lines = new Lines(server.Server.Port);
    }

    /// <param name="folder">For the player's data.</param>
    /// <param name="seed">Decides what he presses.</param>
    /// <param name="days">He sleeps in between.</param>
    /// <param name="minutesADay">So long he plays.</param>
    /// <param name="isRough">Lines break, the server goes away, the game is killed.</param>
    public static int Run(string folder, int seed, int days, double minutesADay, bool isRough)
    {
        using var life = new Lives(folder, seed, isRough);
        var finds = 0;
        Console.WriteLine("day  player    won  drawn  lost  trophies  coins  level  squad  frame ms  home µs     MB  real s  finds");
        for (var day = 1; day <= days; day++)
        {
            for (var left = minutesADay * 60; left > 0;) left -= life.Play(day, left, ref finds);
            life.time.AdjustTime(life.time.GetUtcNow() + TimeSpan.FromDays(1));
        }
        Console.WriteLine($"pressed: {string.Join(", ", life.pressed.OrderByDescending(press => press.Value).Select(press => $"{press.Key} {press.Value}"))}");
        return finds == 0 ? 0 : 1;
    }

    public void Dispose()
    {
        lines.Dispose();
        accounts.Dispose();
        Task.Run(async () => await server.DisposeAsync()).Wait();
    }

    /// <summary>From one start of the game to its end.</summary>
    /// <returns>How long he has played.</returns>
    private double Play(int day, double seconds, ref int finds)
    {
        var (start, played) = (Stopwatch.GetTimestamp(), 0.0);
        var remains = player + "-remains";
        using (var game = new HeadlessGame(player, $"localhost:{lines.Lobby.Port}#{server.Server.Fingerprint}", "--fake-login", "child") { Speed = Speed })
        {
            game.Loop.Clock.UtcNow = () => time.GetUtcNow().UtcDateTime;
            game.Stepped += seconds => Task.Run(() => time.Advance(seconds)).Wait();
            lines.Follow();
            var robot = new Robot(game, accounts, chance);
            var isKilled = false;
            while (played < seconds && !isKilled)
            {
                var stretch = isRough ? Math.Min(seconds - played, 30 + 200 * chance.NextDouble()) : seconds;
                robot.Play(stretch);
                played += stretch;
                if (played < seconds) isKilled = Strike(robot);
            }
            // Whoever is killed tidies nothing up.
            if (isKilled) Copy(player, remains);
            Tell(day, game, robot, Stopwatch.GetElapsedTime(start));
            finds += robot.Finds.Count;
        }
        if (!Directory.Exists(remains)) return played;
        Directory.Delete(player, true);
        Directory.Move(remains, player);
        return played;
    }

    /// <returns>True when the game has been killed.</returns>
    private bool Strike(Robot robot)
    {
        var seconds = 60 * chance.NextDouble();
        switch (chance.Next(4))
        {
            case 0:
                robot.Remember("the line is cut");
                lines.Cut();
                return false;
            case 1:
                robot.Remember("the line is dead for a while");
                lines.Freeze();
                robot.Play(seconds);
                lines.Cut();
                lines.Heal();
                return false;
            case 2:
                robot.Remember("the server is away");
                Task.Run(server.StopAsync).Wait();
                robot.Play(seconds);
                Task.Run(server.RestartAsync).Wait();
                lines.Lobby.Target = server.Server.Port;
                return false;
            default:
                return true;
        }
    }

    private void Tell(int day, HeadlessGame game, Robot robot, TimeSpan real)
    {
        if (UserService.UserData?.UserId is { } id && accounts.Find(id) is { Economy: var state })
            Console.WriteLine($"{day,3}  {id[..8]}  {Count(MatchResultType.Win),3}  {Count(MatchResultType.Draw),5}  {Count(MatchResultType.Lose),4}  {state.Trophies,8}  {state.Wallet[EconomyData.Coin][EconomyData.Amount],5}  {state.Level,5}  {LevelOfSquad(state),5:0.0}  "
                + $"{game.Frames.Average(),8:0.00}  {robot.HomeFrames.FirstOrDefault() * 1000,3:0} to {robot.HomeFrames.LastOrDefault() * 1000,2:0}  {GC.GetTotalMemory(forceFullCollection: true) / 1e6,3:0}  {real.TotalSeconds,6:0}  {robot.Finds.Count,5}");
        foreach (var find in robot.Finds.Distinct()) Console.WriteLine($"  {find}");
        foreach (var (button, times) in robot.Pressed) pressed[button] = pressed.GetValueOrDefault(button) + times;

        int Count(MatchResultType result) => robot.Matches.Count(ended => ended == result);
    }

    /// <summary>Of the ten best footballers: who plays to win fields them.</summary>
    private static double LevelOfSquad(AccountState state) => state.Wallet.Values.Select(product => product.GetValueOrDefault(EconomyData.Level)).OrderDescending().Take(10).Average();

    private static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        // The mark of the running game goes with its process.
        foreach (var file in Directory.GetFiles(from).Where(file => Path.GetFileName(file) != "in-use"))
        {
            try
            {
                File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
            }
            catch (IOException)
            {
                // The game is writing it: a kill leaves it worthless, too.
            }
        }
        foreach (var folder in Directory.GetDirectories(from)) Copy(folder, Path.Combine(to, Path.GetFileName(folder)));
    }

    /// <summary>The server's time is the game's, so that nobody is too late however fast the frames go.</summary>
    private static async Task<TestServer> StartServerAsync(TimeProvider time)
    {
        var server = await TestServer.StartAsync();
        server.Settings = server.Settings with { Clock = time, PauseLength = 1 };
        await server.RestartAsync();
        return server;
    }
}
