namespace Rules.Configuration;

/// <summary>All declared tables, read at once from the files of a folder.</summary>
public sealed class TableFolder : ITableProvider
{
    private readonly Dictionary<Type, ITable> tables;

    /// <exception cref="AggregateException">Holds a <see cref="TableLoadingException"/> for each table whose file is missing or does not fit.</exception>
    public TableFolder(string path)
    {
        tables = TableRuntimeInfo.AllTablesRuntimeInfo.AsParallel()
            .Select(info => (info.TableType, Table: Load(info, Path.Combine(path, info.FileName))))
            .ToDictionary(loaded => loaded.TableType, loaded => loaded.Table);
        foreach (var table in tables.Values)
            table.PostProcessData(this);
    }

    public T? Find<T>() where T : class, ITable => (T?)tables.GetValueOrDefault(typeof(T));

    private static ITable Load(TableRuntimeInfo info, string file)
    {
        try
        {
            return JsonTableReader.Read(info, File.Exists(file) ? File.ReadAllText(file) : null);
        }
        catch (Exception error) when (error is not TableLoadingException)
        {
            throw new TableLoadingException(info.Schema.TableName, error.ToString());
        }
    }
}
