/*
 * Runs one command of the tools and returns its result as the exit code: 0 for success, 1 for
 * problems found, a failed command or wrong arguments. The switch matches the arguments by their
 * shape, and what fits no case ends in Explain. Commands that write tables go through Write, which
 * runs Check afterwards, so they succeed only if the resulting content passes too.
 */
using Antlr4.Runtime.Misc;
using Numbers;
using Numbers.Checks;
using Numbers.Simulations;
using Numbers.Tables;
using Rules.Configuration;
using Rules.Expressions;
using Rules.Matches;

// Used when the command line gives no count.
const int Matches = 2000, Lives = 100;

switch (args)
{
    case ["tables"]:
        return Write(() => AllTables.Write(Project.Tables));
    case ["check"]:
        return Check();
    // A count that is no whole number above 0 makes the guard fail, so "balance 0" falls through
    // to the help and writes nothing.
    case ["balance", .. var rest] when ReadCount(rest, Matches) is { } count:
        return Write(() => Balancer.Run(count));
    case ["match", var report, .. var rest] when ReadCount(rest, Matches) is { } count:
        var simulation = new MatchSimulation(new MatchData(new TableFolder(Project.Tables)), count);
        // Only the method is chosen here; it runs below, and an unknown report leaves null and
        // leads to the help.
        Action? print = report switch
        {
            "strengths" => simulation.Strengths,
            "stadiums" => simulation.Stadiums,
            "constants" => simulation.Constants,
            "footballers" => simulation.Footballers,
            _ => null,
        };
        print?.Invoke();
        return print is null ? Explain() : 0;
    case ["economy", .. var rest] when ReadCount(rest, Lives) is { } count:
        EconomySimulation.Run(count);
        return 0;
    case ["evaluate", var expression]:
        return Evaluate(expression);
    default:
        return Explain();
}

// Null when the rest is no number to count to.
static int? ReadCount(string[] rest, int usual) => rest switch
{
    [] => usual,
    [var text] when int.TryParse(text, out var count) && count > 0 => count,
    _ => null,
};

// No variables or functions are supplied, so this suits expressions that need no wallet.
static int Evaluate(string expression)
{
    try
    {
        Console.WriteLine(new DefaultExpressionSolver().EvaluateOrThrow(expression, null, null));
        return 0;
    }
    catch (ParseCanceledException error)
    {
        Console.WriteLine(error.Message);
        return 1;
    }
}

// A FormatException counts as a mistake in the input: its message is shown and the check is
// skipped. Other exceptions end the program.
static int Write(Action write)
{
    try
    {
        write();
    }
    catch (FormatException mistake)
    {
        Console.WriteLine(mistake.Message);
        return 1;
    }
    return Check();
}

static int Check()
{
    // The checks get the folder above the tables, because they read the texts as well.
    var problems = ContentChecks.Run(Path.GetDirectoryName(Project.Tables)!);
    foreach (var problem in problems) Console.WriteLine(problem);
    Console.WriteLine(problems.Count == 0 ? "Tables and texts are sound." : $"{problems.Count} problems");
    return problems.Count == 0 ? 0 : 1;
}

// Returns 1, so that a script with a mistyped command notices it.
static int Explain()
{
    Console.WriteLine("""
        dotnet run -c Release --project tools/Numbers -- COMMAND
          tables                      writes all tables of content/Configurations anew
          check                       tells all that is wrong with tables and texts
          match strengths [MATCHES]   what skill, levels and cards are worth
          match stadiums [MATCHES]    how matches run in each stadium
          match constants [MATCHES]   what each constant of the match does
          match footballers [MATCHES] points of the squads that hold each footballer
          balance [MATCHES]           evens out single footballers and writes the tables
          economy [LIVES]             how players fare in their first 120 days
          evaluate "2 * 3 + 4"        tries an expression of the wallet
        """);
    return 1;
}
