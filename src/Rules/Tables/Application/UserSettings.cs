/*
 * Lists the keys of the player settings; a row holds only its key, and no value or default.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("UserSettings", typeof(UserSetting), "table_UserSettings", "1.0.2", DataSourceType.Legacy)]
public sealed class UserSettings : Table<string, UserSetting>
{
    public override string GetPrimaryKey(UserSetting row) => row.Key;
}

/// <summary>A key of the player settings.</summary>
public sealed class UserSetting
{
    private string key = null!;

    public string Key => key;
}
