/*
 * Holds the known pack type ids as a plain lookup table; the row has no other column and refers to
 * no other table.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("GachaPackTypes", typeof(GachaPackType), "table_GachaPackTypes", "1.0.2", DataSourceType.Legacy)]
public sealed class GachaPackTypes : Table<string, GachaPackType>
{
    public override string GetPrimaryKey(GachaPackType row) => row.Id;
}

/// <summary>A kind of pack.</summary>
public sealed class GachaPackType
{
    private string id = null!;

    public string Id => id;
}
