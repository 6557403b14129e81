/*
 * Lets two separate game processes meet on one server, once for each Plan, and checks that both
 * accounts are paid for the match. Run steers each Rival through its standard input and follows
 * its output: both must say "home" before either is told "play", and then "meets", "round" and
 * "end" lines tell how far they are. WaitFor keeps the ids that it passes on the way, and IsFair
 * holds them against each other and against the accounts that the server has stored.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;
using Rules.Economy;

namespace Robots;

/// <summary>Two games on one server, each a program of its own, play each other.</summary>
internal static partial class Pairs
{
    public static int Run(string folder)
    {
        using var server = new ServerProcess(Path.Combine(folder, "server"));
        var failures = 0;
        foreach (var plan in Enum.GetValues<Plan>())
        {
            // Only the second one follows the plan; the first plays on. The plan is part of the
            // name, so each pair gets folders of its own.
            using var one = new Rival(folder, $"{plan}-1", server, Plan.PlaysOn);
            using var two = new Rival(folder, $"{plan}-2", server, plan);
            foreach (var rival in new[] { one, two }) rival.WaitFor("home");
            foreach (var rival in new[] { one, two }) rival.Say("play");
            if (plan == Plan.IsKilled)
            {
                two.WaitFor("round 2");
                // The using disposes of it once more at the end, which does no harm: Dispose kills
                // only what still runs.
                two.Dispose();
            }
            var first = one.WaitFor("end");
            var second = plan == Plan.IsKilled ? ComeBack(folder, two, server) : two.WaitFor("end");
            // Mirror turns "Win 3:1" into "Lose 1:3". Its question mark keeps the old "Win" apart
            // from the one that "Lose" becomes. The two ends are compared only when both play on.
            var isFair = IsFair(plan, one, two, server) && (plan != Plan.PlaysOn || Mirror(first) == second);
            Console.WriteLine($"{plan,-9} {first,-16} {second,-16} {(isFair ? "" : "FAILED")}");
            if (!isFair) failures++;
        }
        return failures == 0 ? 0 : 1;
    }

    /// <summary>Whoever was killed finds his account again, and the match in it.</summary>
    private static string ComeBack(string folder, Rival killed, ServerProcess server)
    {
        // The same name leads to the same folder, so this game starts with the data of the killed
        // one. It is not told to play.
        using var again = new Rival(folder, killed.Name, server, Plan.PlaysOn);
        again.WaitFor("home");
        return again.UserId == killed.UserId ? "is back" : "is somebody else";
    }

    /// <summary>Did each meet the other, and is the match paid as it ended?</summary>
    private static bool IsFair(Plan plan, Rival one, Rival two, ServerProcess server)
    {
        using var accounts = server.OpenAccounts();
        var (first, second) = (accounts.Find(one.UserId)!.Matches[^1], accounts.Find(two.UserId)!.Matches[^1]);
        return one.Met == two.UserId && two.Met == one.UserId
            && first.Reward is not null && second.Reward is not null
            && (plan == Plan.PlaysOn || (first.Result, second.Result) == (MatchResult.Won, MatchResult.Lost));
    }

    /// <summary>The same end, as the other one sees it.</summary>
    private static string Mirror(string end) =>
        Score().Replace(end, "$2:$1").Replace("Win", "?", StringComparison.Ordinal).Replace("Lose", "Win", StringComparison.Ordinal).Replace("?", "Lose", StringComparison.Ordinal);

    [GeneratedRegex(@"(\d+):(\d+)")]
    private static partial Regex Score();

    /// <summary>One of the two games. It tells line by line how far it is.</summary>
    private sealed class Rival : IDisposable
    {
        private readonly Process process;

        public Rival(string folder, string name, ServerProcess server, Plan plan)
        {
            Name = name;
            string[] arguments = [typeof(Pairs).Assembly.Location, "rival", Path.Combine(folder, name), server.Invitation, server.AccountsFile, $"{plan}"];
            process = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true })!;
            // Somebody has to empty the redirected error stream: once its pipe is full, the game
            // would stand still.
            process.ErrorDataReceived += (_, _) => { };
            process.BeginErrorReadLine();
        }

        public string Name { get; }

        public string UserId { get; private set; } = "";

        /// <summary>The opponent's id.</summary>
        public string Met { get; private set; } = "";

        public void Say(string word) => process.StandardInput.WriteLine(word);

        /// <returns>What follows the word.</returns>
        public string WaitFor(string word)
        {
            // With the word "end", the line "end Win 3:1" gives "Win 3:1". Lines before it are
            // used up, so words must be waited for in the order in which the game says them.
            while (process.StandardOutput.ReadLine() is { } line)
            {
                if (line.StartsWith("home ", StringComparison.Ordinal)) UserId = line[5..];
                if (line.StartsWith("meets ", StringComparison.Ordinal)) Met = line[6..];
                if (line.StartsWith(word, StringComparison.Ordinal)) return line[word.Length..].Trim();
            }
            throw new InvalidOperationException($"A game ended before it said \"{word}\".");
        }

        public void Dispose()
        {
            if (!process.HasExited) process.Kill();
            process.WaitForExit();
        }
    }
}
