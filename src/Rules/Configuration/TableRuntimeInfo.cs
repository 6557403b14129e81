using System.Reflection;

namespace Rules.Configuration;

/// <summary>A declared table. Two are equal when they mean the same table class.</summary>
public sealed class TableRuntimeInfo : IEquatable<TableRuntimeInfo>
{
    private static readonly Lazy<IReadOnlyList<TableRuntimeInfo>> AllTables = new(ConfigurationUtils.GetTablesRuntimeInfo);

    private TableRuntimeInfo(Type tableType, TableSchemaAttribute schema) => (TableType, Schema) = (tableType, schema);

    /// <summary>Every declared table, once.</summary>
    public static IReadOnlyList<TableRuntimeInfo> AllTablesRuntimeInfo => AllTables.Value;

    public Type TableType { get; }
    public TableSchemaAttribute Schema { get; }

    /// <summary>The name of the table's file, with its ending.</summary>
    public string FileName => Schema.FileName + ".json";

    /// <summary>The info of a table class; null when the class declares no table.</summary>
    public static TableRuntimeInfo? GetTableRuntimeFromType(Type type) =>
        type.GetCustomAttribute<TableSchemaAttribute>(inherit: false) is { } schema ? new(type, schema) : null;

    public static bool TryGetTableRuntimeInfoFromType(Type type, out TableRuntimeInfo? info) =>
        (info = GetTableRuntimeFromType(type)) != null;

    public static IReadOnlyList<string> GetTableFilenames() => [.. AllTablesRuntimeInfo.Select(table => table.FileName)];

    /// <summary>The tables that the rows refer to, one entry for each reference.</summary>
    public IReadOnlyList<Type> GetTableDependencies() =>
        [.. ConfigurationUtils.GetReferences(Schema.EntityType).Select(reference => reference.FieldType.GetGenericArguments()[1])];

    public bool Equals(TableRuntimeInfo? other) => other?.TableType == TableType;
    public override bool Equals(object? other) => Equals(other as TableRuntimeInfo);
    public override int GetHashCode() => TableType.GetHashCode();
    public override string ToString() => Schema.TableName;
}
