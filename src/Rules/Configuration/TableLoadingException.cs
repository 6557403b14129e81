namespace Rules.Configuration;

/// <param name="tableName">Null when the class is no declared table.</param>
public sealed class TableLoadingException(string? tableName, string reason)
    : Exception($"The configuration table \"{tableName}\" failed to load: \"{reason}\"")
{
    public string? TableName => tableName;

    public static TableLoadingException Missing<T>() where T : class, ITable => new(typeof(T).Name, "there is no such table");
}
