using Robots;

var folder = Directory.CreateTempSubdirectory().FullName;
var result = args switch
{
    ["series", .. var rest] => Series.Run(folder, rest is [var count] ? int.Parse(count) : 20),
    ["cuts", .. var rest] => Cuts.Run(folder, rest.FirstOrDefault()),
    ["life" or "rough-life", var seed, .. var rest] => Lives.Run(folder, int.Parse(seed), rest is [var days, ..] ? int.Parse(days) : 7, rest is [_, var minutes] ? double.Parse(minutes) : 30, args[0] == "rough-life"),
    ["pairs"] => Pairs.Run(folder),
    ["tutorial"] => TutorialRestarts.Run(folder),
    ["rival", var player, var invitation, var accounts, var plan] => RivalGame.Run(player, invitation, accounts, Enum.Parse<Plan>(plan)),
    _ => Help(),
};
Directory.Delete(folder, true);
return result;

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
