using Rules.Configuration;
using Rules.LevelEditor;
using Rules.Wyx;

namespace Rules.Tables;

[TableSchema("FootballerInfo", typeof(FootballerInfoEntity), "table_FootballerInfo", "1.0.2", DataSourceType.Legacy)]
public sealed class FootballerInfo : ReferencingTable<int, FootballerInfoEntity>
{
    public override int GetPrimaryKey(FootballerInfoEntity row) => row.Id;
}

/// <summary>What a footballer is, whatever his level.</summary>
public sealed class FootballerInfoEntity : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<Product, Products, string>? product_foreignKey;

    private string country_code = null!;
    private string display_name = null!;
    private int energy_cost;
    private int id;
    private int max_stars;
    private string product_id = null!;
    private string rarity = null!;
    private string type = null!;

    public string CountryCode => country_code;
    public string DisplayName => display_name;

    /// <summary>What it costs to place him.</summary>
    public int EnergyCost => energy_cost;

    public int Id => id;
    public int MaxStars => max_stars;

    /// <summary>The wallet product that holds his cards and his level.</summary>
    public string ProductId => product_id;

    /// <summary>"common", "rare", "epic" or "legendary".</summary>
    public string Rarity => rarity;

    /// <summary>"goalkeeper", "defender", "midfielder" or "forward".</summary>
    public string Type => type;

    public void PostProcessData(ITableProvider tables) => product_foreignKey = new(tables, product_id);

    public void OverrideConfig(LevelEditorFootballerConfig config) =>
        (max_stars, energy_cost, type) = (config.max_stars, config.cost, config.type);
}
