using System.Reflection;

namespace Rules.Configuration;

public static class ConfigurationUtils
{
    /// <summary>All tables are declared in this assembly.</summary>
    public static IReadOnlyList<TableRuntimeInfo> GetTablesRuntimeInfo() =>
        [.. typeof(ConfigurationUtils).Assembly.GetTypes().Select(TableRuntimeInfo.GetTableRuntimeFromType).OfType<TableRuntimeInfo>()];

    /// <summary>The fields of a row class that files set.</summary>
    public static IEnumerable<FieldInfo> GetColumns(Type entityType) => GetFields(entityType, references: false);

    /// <summary>The fields of a row class that refer to other tables.</summary>
    public static IEnumerable<FieldInfo> GetReferences(Type entityType) => GetFields(entityType, references: true);

    private static IEnumerable<FieldInfo> GetFields(Type entityType, bool references) =>
        entityType.GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
            .Where(field => field.IsDefined(typeof(ForeignKeyAttribute)) == references);
}
