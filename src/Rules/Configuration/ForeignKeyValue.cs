namespace Rules.Configuration;

/// <summary>A reference to a row of another table, looked up when it is first read.</summary>
public sealed class ForeignKeyValue<EntryType, TableType, KeyType>(ITableProvider tables, KeyType? key) : IForeignKeyValue
    where EntryType : class, new()
    where TableType : Table<KeyType, EntryType>
    where KeyType : notnull
{
    private EntryType? cachedVal;

    /// <exception cref="KeyNotFoundException">The table has no such row.</exception>
    public EntryType Val => cachedVal ??= Find();

    object? IForeignKeyValue.Key => key;
    object IForeignKeyValue.Val => Val;

    private EntryType Find()
    {
        return key != null && tables.Get<TableType>().TryGetValue(key, out var row)
            ? row
            : throw new KeyNotFoundException($"{typeof(TableType).Name} has no row \"{key}\".");
    }
}

/// <summary>A reference whose table is not known.</summary>
public interface IForeignKeyValue
{
    object? Key { get; }
    object Val { get; }
}
