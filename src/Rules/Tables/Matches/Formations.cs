using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("Formations", typeof(Formation), "table_Formations", "1.0.2", DataSourceType.Legacy)]
public sealed class Formations : Table<int, Formation>
{
    public override int GetPrimaryKey(Formation row) => row.FormationId;
}

/// <summary>The nodes of one half of the pitch.</summary>
public sealed class Formation
{
    private int formation_id;
    private string formations_sprite_name = null!;
    private int[] node_center_distance = [];
    private int[] row_column_count = [];

    public int FormationId => formation_id;
    public string FormationsSpriteName => formations_sprite_name;

    /// <summary>Where each node stands across the pitch, 0 in the middle.</summary>
    public IReadOnlyList<int> NodeCenterDistance => node_center_distance;

    /// <summary>The nodes of defence, midfield and attack.</summary>
    public IReadOnlyList<int> RowColumnCount => row_column_count;
}
