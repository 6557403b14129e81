/*
 * Lists the keys of the player profile; a row holds only its key, and no value or default.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("Profile", typeof(ProfileEntity), "table_Profile", "1.0.2", DataSourceType.Legacy)]
public sealed class Profile : Table<string, ProfileEntity>
{
    public override string GetPrimaryKey(ProfileEntity row) => row.Key;
}

/// <summary>A key of the player profile.</summary>
public sealed class ProfileEntity
{
    private string key = null!;

    public string Key => key;
}
