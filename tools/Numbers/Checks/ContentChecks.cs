using Rules.Configuration;

namespace Numbers.Checks;

public static class ContentChecks
{
    /// <summary>All that is wrong with the tables and texts, each with its table, row and column.</summary>
    /// <param name="content">The folder with the game's content.</param>
    public static IReadOnlyList<string> Run(string content)
    {
        var problems = new Problems();
        var folder = Path.Combine(content, "Configurations");
        FileCheck.Run(folder, problems);
        // What follows reads rows: the first causes come first, and alone.
        if (problems.Found.Count > 0) return problems.Found;

        TableFolder tables;
        try
        {
            tables = new TableFolder(folder);
        }
        catch (AggregateException error)
        {
            return [.. error.InnerExceptions.Select(inner => inner.Message)];
        }
        ReferenceCheck.Run(tables, problems);
        if (problems.Found.Count > 0) return problems.Found;

        NameCheck.Run(tables, problems);
        new TransactionCheck(tables, problems).Run();
        new FootballerCheck(tables, problems).Run();
        PackCheck.Run(tables, problems);
        new ShopCheck(tables, problems).Run();
        new RoadCheck(tables, problems).Run();
        MatchCheck.Run(tables, problems);
        TextCheck.Run(content, tables, problems);
        PictureCheck.Run(content, tables, problems);
        return problems.Found;
    }
}
