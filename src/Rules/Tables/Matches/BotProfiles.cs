using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("BotProfiles", typeof(BotProfile), "table_BotProfiles", "1.0.2", DataSourceType.Legacy)]
public sealed class BotProfiles : Table<int, BotProfile>
{
    public override int GetPrimaryKey(BotProfile row) => row.Id;
}

/// <summary>Who a bot says it is; ids run from 0 without gaps.</summary>
public sealed class BotProfile
{
    private string countryCode = null!;
    private int id;
    private string name = null!;
    private string pictureId = null!;

    public string CountryCode => countryCode;
    public int Id => id;
    public string Name => name;

    /// <summary>Without the file ending.</summary>
    public string PictureId => pictureId;
}
