/*
 * Gives the credits typed rows keyed by name alone, so the section does not help to tell two rows
 * apart.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("Credits", typeof(Credit), "table_Credits", "1.0.2", DataSourceType.Legacy)]
public sealed class Credits : Table<string, Credit>
{
    public override string GetPrimaryKey(Credit row) => row.Name;
}

/// <summary>An entry of the credits.</summary>
public sealed class Credit
{
    private string name = null!;
    private string section = null!;

    public string Name => name;
    public string Section => section;
}
