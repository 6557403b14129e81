/*
 * Keeps season rows under an integer id, the only value they expose, with no link to a particular
 * prize road.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("PrizeRoadSeasons", typeof(PrizeRoadSeason), "table_PrizeRoadSeasons", "1.0.2", DataSourceType.Legacy)]
public sealed class PrizeRoadSeasons : Table<int, PrizeRoadSeason>
{
    public override int GetPrimaryKey(PrizeRoadSeason row) => row.Id;
}

/// <summary>A season of a prize road.</summary>
public sealed class PrizeRoadSeason
{
    private int id;

    public int Id => id;
}
