using Rules.Configuration;
using Rules.Tables;

namespace Rules.Economy;

/// <param name="Key">His wallet product.</param>
/// <param name="Rarity">"common" to "legendary".</param>
/// <param name="HighestLevel">No cards are needed beyond it.</param>
/// <param name="JoinsAt">The place of the stadium from which packs hold him.</param>
public sealed record PackFootballer(string Key, string Rarity, int HighestLevel, int JoinsAt);

/// <summary>Packs and who may be in them.</summary>
public sealed class PackCatalogue
{
    private readonly GachaPack packs;
    private readonly ILookup<string, GachaPackItemRule> rules;

    public PackCatalogue(ITableProvider tables, IReadOnlyList<Stadium> stadiums)
    {
        packs = tables.Get<GachaPack>();
        rules = tables.Get<GachaPackItemRules>().Values.ToLookup(rule => rule.PackId);
        FirstPack = [.. tables.Get<GachaFTUE>().Keys];
        var places = stadiums.Index().ToDictionary(stadium => stadium.Item.Id, stadium => stadium.Index);
        var joins = tables.Get<GachaItemLootGroups>().Values.ToDictionary(row => row.ProductName, row => places[row.Id]);
        var highest = tables.Get<FootballersMaxUpgradeLevels>();
        Footballers = tables.Get<FootballerInfo>().Values.ToDictionary(
            info => info.ProductId, info => new PackFootballer(info.ProductId, info.Rarity, highest[info.ProductId].MaxUpgradeLevel, joins[info.ProductId]));
    }

    /// <summary>By their wallet product.</summary>
    public IReadOnlyDictionary<string, PackFootballer> Footballers { get; }

    /// <summary>Who is in the first pack that an account opens.</summary>
    public IReadOnlyList<string> FirstPack { get; }

    public GachaPackEntity? Find(string id) => packs.GetValueOrDefault(id);

    /// <param name="pack">The pack's id.</param>
    /// <param name="category">"coin" or "footballer".</param>
    public GachaPackItemRule RuleOf(string pack, string category) => rules[pack].First(rule => rule.ItemCategory.Contains(category, StringComparison.Ordinal));
}
