/*
 * Keeps trophy road settings under an integer id; the row exposes that id alone and refers to no
 * other table.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("TrophyRoadSettings", typeof(TrophyRoadSetting), "table_TrophyRoadSettings", "1.0.2", DataSourceType.Legacy)]
public sealed class TrophyRoadSettings : Table<int, TrophyRoadSetting>
{
    public override int GetPrimaryKey(TrophyRoadSetting row) => row.Id;
}

/// <summary>Settings of the trophy road.</summary>
public sealed class TrophyRoadSetting
{
    private int id;

    public int Id => id;
}
