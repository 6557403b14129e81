namespace Rules.Configuration;

/// <summary>A table whose key and row classes are not known.</summary>
public interface ITable
{
    /// <summary>Changes one cell; an unknown column or row changes nothing.</summary>
    void ReplaceValue(object key, string columnName, object? value);

    object CreateEntity();
    void AddEntity(object entity);

    /// <summary>Finishes the rows after the last one was added; references will be looked up in <paramref name="tables"/>.</summary>
    void PostProcessData(ITableProvider tables);

    object ParsePrimaryKey(IReadOnlyDictionary<string, object?> keys);
}

/// <summary>Where the rows of a table find those of another.</summary>
public interface ITableProvider
{
    /// <summary>The table, or null when there is none.</summary>
    T? Find<T>() where T : class, ITable;
}

public static class TableProviderExtensions
{
    /// <exception cref="TableLoadingException">There is no such table.</exception>
    public static T Get<T>(this ITableProvider tables) where T : class, ITable => tables.Find<T>() ?? throw TableLoadingException.Missing<T>();
}
