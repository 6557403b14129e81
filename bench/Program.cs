/*
 * Picks what to run from the arguments: the two programs that are no benchmarks are matched by
 * exact name first, and otherwise the assembly is searched for classes that implement IBenchmark.
 */
using Bench.Start;

namespace Bench;

/// <summary>Runs all benchmarks, or those whose class name contains the first argument.</summary>
internal static class Program
{
    private static int Main(string[] args)
    {
        if (args is [nameof(BareWindow)])
        {
            BareWindow.Run();
            return 0;
        }
        if (args is [nameof(Match.MatchFilm), .. var film])
        {
            Match.MatchFilm.Run(film);
            return 0;
        }
        var chosen = typeof(Program).Assembly.GetTypes()
            .Where(type => type.IsClass && type.IsAssignableTo(typeof(IBenchmark)))
            .Where(type => args.Length == 0 || type.Name.Contains(args[0], StringComparison.OrdinalIgnoreCase))
            .OrderBy(type => type.FullName);
        // Each benchmark needs a constructor without parameters. It is created just before it
        // runs, so its fields are set up only after the previous one has finished.
        foreach (var type in chosen) ((IBenchmark)Activator.CreateInstance(type)!).Run(new Measure());
        return 0;
    }
}
