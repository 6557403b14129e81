using System.Reflection;

namespace Rules.Configuration;

/// <summary>
/// Rows by their key. The private fields of the row class are the columns, named exactly as in the file.
/// </summary>
public abstract class Table<KeyType, EntityType> : Dictionary<KeyType, EntityType>, ITable
    where KeyType : notnull
    where EntityType : class, new()
{
    public abstract KeyType GetPrimaryKey(EntityType row);

    /// <summary>The key out of a map from key column to value; that of a single column is converted where it is used.</summary>
    public virtual object ParsePrimaryKey(IReadOnlyDictionary<string, object?> keys) =>
        keys.Count == 1
            ? keys.Values.First()!
            : throw new ArgumentException($"{GetType().Name} has one key column, but {keys.Count} values were given.", nameof(keys));

    public virtual void PostProcessData(ITableProvider tables)
    {
    }

    public EntityType CreateEntity() => new();

    public void AddEntity(EntityType row) => Add(GetPrimaryKey(row), row);

    public virtual void ReplaceValue(object key, string columnName, object? value)
    {
        var column = typeof(EntityType).GetField(columnName, BindingFlags.Instance | BindingFlags.NonPublic);
        if (column != null && FindRow(key) is { } row) column.SetValue(row, ValueConvertor.CreateConvertor(column).ConvertValue(value));
    }

    protected EntityType? FindRow(object key)
    {
        if (key is not KeyType)
        {
            try
            {
                key = ValueConvertor.CreateConvertor(typeof(KeyType)).ConvertValue(key)!;
            }
            catch (Exception error) when (error is FormatException or InvalidCastException or OverflowException)
            {
                return null;
            }
        }
        return key is KeyType known ? this.GetValueOrDefault(known) : null;
    }

    object ITable.CreateEntity() => CreateEntity();
    void ITable.AddEntity(object entity) => AddEntity((EntityType)entity);
}

/// <summary>A row with references to rows of other tables.</summary>
public interface IReferencingEntity
{
    /// <summary>Builds the references from their columns; nothing is looked up yet.</summary>
    void PostProcessData(ITableProvider tables);
}

public abstract class ReferencingTable<KeyType, EntityType> : Table<KeyType, EntityType>
    where KeyType : notnull
    where EntityType : class, IReferencingEntity, new()
{
    private ITableProvider? provider;

    public override void PostProcessData(ITableProvider tables)
    {
        provider = tables;
        foreach (var row in Values)
            row.PostProcessData(tables);
    }

    public override void ReplaceValue(object key, string columnName, object? value)
    {
        base.ReplaceValue(key, columnName, value);
        // The cell may be one that names a row of another table.
        if (provider is not null) FindRow(key)?.PostProcessData(provider);
    }
}
