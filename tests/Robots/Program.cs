/*
 * Picks a run by the first word of the command line, gives it a fresh temporary folder and returns
 * its result as the exit code. Words that fit no pattern lead to Help and to exit code 1.
 */
using System.Globalization;
using System.Numerics;
using Robots;

var folder = Directory.CreateTempSubdirectory().FullName;
// A bad number makes its pattern fail instead of throwing: "series 0" ends in Help, while "series"
// alone means 20. The words after "rival" come from Pairs, which must pass them in this order.
var result = args switch
{
    ["series", .. { Length: <= 1 } rest] when Read(rest, 0, 20) is { } count => Series.Run(folder, count),
    ["cuts", .. { Length: <= 1 } rest] => Cuts.Run(folder, rest.FirstOrDefault()),
    ["life" or "rough-life", var word, .. { Length: <= 2 } rest] when int.TryParse(word, out var seed) && Read(rest, 0, 7) is { } days && Read(rest, 1, 30.0) is { } minutes =>
        Lives.Run(folder, seed, days, minutes, args[0] == "rough-life"),
    ["pairs"] => Pairs.Run(folder),
    ["tutorial"] => TutorialRestarts.Run(folder),
    ["rival", var player, var invitation, var accounts, var plan] => RivalGame.Run(player, invitation, accounts, Enum.Parse<Plan>(plan)),
    _ => Help(),
};
// Comes after the run, because its servers and games keep their files in here.
Directory.Delete(folder, true);
return result;

// Null when the word in this place is no number above zero.
static T? Read<T>(string[] words, int place, T usual) where T : struct, INumber<T> =>
    words.Length <= place ? usual : T.TryParse(words[place], CultureInfo.InvariantCulture, out var number) && number > T.Zero ? number : null;

static int Help()
{
    Console.Error.WriteLine("""
        Plays whole matches by itself, through the game as players have it, without a window.
          series [NUMBER]   so many matches in a row in one run (20)
          cuts [PHASE]      breaks the lines and the server in every phase of a match
          life SEED [DAYS [MINUTES]]   a robot presses its way through the whole game, from the tutorial on (7 days, 30 minutes each)
          rough-life SEED …            the same, while lines break, the server goes away and the game is killed
          pairs             two games play each other: to the end, until one quits, until one is killed
          tutorial          a new player follows the tutorial, and starts the game anew after each of its collections
        """);
    return 1;
}
