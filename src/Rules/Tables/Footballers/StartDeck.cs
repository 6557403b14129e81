using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("StartDeck", typeof(StartDeckEntity), "table_StartDeck", "1.0.2", DataSourceType.Legacy)]
public sealed class StartDeck : Table<int, StartDeckEntity>
{
    public override int GetPrimaryKey(StartDeckEntity row) => row.Id;
}

/// <summary>A footballer of every player's first deck; id 0 is the goalkeeper.</summary>
public sealed class StartDeckEntity
{
    private int footballer_id;
    private int id;

    public int FootballerId => footballer_id;
    public int Id => id;
}
