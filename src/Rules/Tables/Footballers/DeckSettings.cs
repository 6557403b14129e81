using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("DeckSettings", typeof(DeckSetting), "table_DeckSettings", "1.0.2", DataSourceType.Legacy)]
public sealed class DeckSettings : Table<int, DeckSetting>
{
    public override int GetPrimaryKey(DeckSetting row) => row.Id;
}

/// <summary>How large a deck may be; the game reads the row with id 0.</summary>
public sealed class DeckSetting
{
    private int id;
    private int max_deck_size;

    public int Id => id;

    /// <summary>With the goalkeeper.</summary>
    public int MaxDeckSize => max_deck_size;
}
