using Rules.Configuration;

namespace Numbers.Checks;

/// <summary>Collects all that is wrong, so that one run tells everything.</summary>
public sealed class Problems
{
    private readonly List<string> found = [];

    public IReadOnlyList<string> Found => found;

    public void Add(string problem) => found.Add(problem);

    /// <param name="key">The row's key; null when the whole table is meant.</param>
    /// <param name="column">The column as the file names it; null when the whole row is meant.</param>
    /// <param name="problem">What is wrong.</param>
    public void Add<T>(object? key, string? column, string problem) where T : ITable => Add(typeof(T), key, column, problem);

    public void Add(Type table, object? key, string? column, string problem)
    {
        var place = TableRuntimeInfo.GetTableRuntimeFromType(table)!.FileName;
        if (key is not null) place += $", row \"{key}\"";
        if (column is not null) place += $", {column}";
        Add($"{place}: {problem}");
    }
}
