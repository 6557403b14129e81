using Numbers;
using Numbers.Checks;
using Numbers.Tables;
using Rules.Expressions;

switch (args)
{
    case ["tables"]:
        AllTables.Write(Project.Tables);
        return Check();
    case ["check"]:
        return Check();
    case ["evaluate", var expression]:
        Console.WriteLine(new DefaultExpressionSolver().EvaluateOrThrow(expression, null, null));
        return 0;
    default:
        Console.WriteLine("""
            dotnet run --project tools/Numbers -- COMMAND
              tables              writes all tables of content/Configurations anew
              check               tells all that is wrong with tables and texts
              evaluate "2 * 3"    tries an expression of the wallet
            """);
        return 1;
}

static int Check()
{
    var problems = ContentChecks.Run(Path.GetDirectoryName(Project.Tables)!);
    foreach (var problem in problems) Console.WriteLine(problem);
    Console.WriteLine(problems.Count == 0 ? "Tables and texts are sound." : $"{problems.Count} problems");
    return problems.Count == 0 ? 0 : 1;
}
