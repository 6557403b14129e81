using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("PointsBankSettings", typeof(PointsBankSetting), "table_PointsBankSettings", "1.0.2", DataSourceType.Legacy)]
public sealed class PointsBankSettings : Table<int, PointsBankSetting>
{
    public override int GetPrimaryKey(PointsBankSetting row) => row.Id;
}

/// <summary>The bank that prize road points come from; the game reads the row with id 0.</summary>
public sealed class PointsBankSetting
{
    private int id;
    private int max_points;
    private int replenish_amount;

    public int Id => id;
    public int MaxPoints => max_points;
    public int ReplenishAmount => replenish_amount;
}
