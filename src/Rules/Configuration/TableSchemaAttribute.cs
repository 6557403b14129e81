namespace Rules.Configuration;

public enum DataSourceType
{
    Legacy,
    LiveOps,
}

/// <summary>Declares a table class: its name, its rows, its file and the version of its columns.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class TableSchemaAttribute(string tableName, Type entityType, string fileName, string schemaVersion, DataSourceType dataType)
    : Attribute
{
    public string TableName => tableName;
    public Type EntityType => entityType;

    /// <summary>Without the ending ".json".</summary>
    public string FileName => fileName;

    public Version SchemaVersion { get; } = Version.Parse(schemaVersion);
    public DataSourceType DataType => dataType;
}
