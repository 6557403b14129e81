using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("BotTierSettings", typeof(BotTierSetting), "table_BotTierSettings", "1.0.2", DataSourceType.Legacy)]
public sealed class BotTierSettings : ReferencingTable<string, BotTierSetting>
{
    public override string GetPrimaryKey(BotTierSetting row) => row.TierId;
}

/// <summary>How the bots of a tier look.</summary>
public sealed class BotTierSetting : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<TierInfoEntity, TierInfo, string>? tieridref_foreignKey;

    private int botTrophyChange;
    private float guestBotChance;
    private string tierId = null!;

    /// <summary>How far a bot's trophies may lie from the player's.</summary>
    public int BotTrophyChange => botTrophyChange;

    /// <summary>Percent of bots that look like guest accounts.</summary>
    public float GuestBotChance => guestBotChance;

    public string TierId => tierId;

    public void PostProcessData(ITableProvider tables) => tieridref_foreignKey = new(tables, tierId);
}
