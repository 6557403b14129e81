/*
 * Tests the configuration tables, partly on the shipped content and partly on small JSON texts
 * passed through Read. The texts cover conversion of cells, error messages, replaced cells,
 * composed keys and references between tables. A table read from text has to go through
 * PostProcessData with the full set of tables before its references can be followed.
 */
using Rules.Configuration;
using Rules.Tables;
using Rules.Wyx;

namespace Rules.Tests;

public class TableTests
{
    /// <summary>
    /// A few known rows stand for the rest: they cover strings, an array, a float, a composed key,
    /// an empty optional cell and a reference into another table.
    /// </summary>
    [Fact]
    public void AllTablesLoadWithTheirValues()
    {
        Assert.Equal(51, TableRuntimeInfo.GetTableFilenames().Distinct().Count());
        Assert.Contains("table_footballersMaxUpgradeLevels.json", TableRuntimeInfo.GetTableFilenames());

        var ludo = Content.Tables.Get<FootballerInfo>()[1];
        Assert.Equal(("ludo", "goalkeeper", "common", 0), (ludo.ProductId, ludo.Type, ludo.Rarity, ludo.EnergyCost));
        Assert.Equal([2, 1, 3], Content.Tables.Get<Formations>()[1].RowColumnCount);
        Assert.Equal(0.65f, Content.Tables.Get<FootballerDebuff>()[1].Attack);
        Assert.Equal(25, Content.Tables.Get<FootballerStats>()[new(1, 1)].Block);
        var unlock = Content.Tables.Get<Transactions>()["ludo_unlock"];
        Assert.Null(unlock.ClaimsLimit);
        Assert.Equal("ludo_level", unlock.BundleNameRef.Name);
    }

    /// <summary>
    /// 3000000000 does not fit an int, and rows are counted from 1 in the message. Only the start
    /// of the message is compared, because more can follow the reason.
    /// </summary>
    [Theory]
    [InlineData("", "File \"table_DeckSettings.json\" failed to load!")]
    [InlineData("{\"id\":1}", "Failed to deserialize json data! \n json: {\"id\":1}")]
    [InlineData("[{\"id\":3000000000}]", "Failed to convert field \"id\" value! ")]
    [InlineData("[{\"id\":\"one\"}]", "Failed to convert field \"id\" value! ")]
    [InlineData("[7]", "Row 1 of \"table_DeckSettings.json\" is not an object.")]
    public void ABrokenFileSaysWhatIsWrong(string text, string reason)
    {
        var error = Assert.Throws<TableLoadingException>(() => Read<DeckSettings>(text));
        Assert.Equal("DeckSettings", error.TableName);
        Assert.StartsWith($"The configuration table \"DeckSettings\" failed to load: \"{reason}", error.Message);
    }

    /// <summary>
    /// Conversion is generous for numbers: 7.5 becomes 8, true becomes 1 and "11" becomes 11. A
    /// missing column keeps its default, which is why Formations without an id is found under 0. A
    /// number for a text column or for an array fails, and a duplicate key surfaces as a plain
    /// ArgumentException without the table's name.
    /// </summary>
    [Fact]
    public void ColumnsTakeWhatConvertsAndKeepDefaultsOtherwise()
    {
        var table = Read<DeckSettings>("""[{"id":7.5,"comment":"ignored"},{"id":true,"max_deck_size":"11"}]""");
        Assert.Equal([8, 1], table.Keys);
        Assert.Equal((0, 11), (table[8].MaxDeckSize, table[1].MaxDeckSize));
        Assert.Equal([1, 2, 3], Read<Formations>("""[{"row_column_count":[1,2.0,"3"]}]""")[0].RowColumnCount);
        Assert.Throws<TableLoadingException>(() => Read<Formations>("""[{"row_column_count":3}]"""));
        Assert.Throws<TableLoadingException>(() => Read<Credits>("""[{"name":5}]"""));
        Assert.Throws<ArgumentException>(() => Read<DeckSettings>("""[{"id":1},{"id":1}]"""));
    }

    /// <summary>
    /// The row is fetched once and changed in place, so references held elsewhere see the new
    /// value. Keys are converted first, so 12L and "12" both find row 12. The unknown keys 13 and
    /// "none" do nothing, which is why the 4 from the case before them remains.
    /// </summary>
    [Fact]
    public void SingleCellsCanBeReplaced()
    {
        ITable table = Read<DeckSettings>("""[{"id":12,"max_deck_size":1}]""");
        var row = ((DeckSettings)table)[12];
        foreach (var (key, value, expected) in new (object, object, int)[] { (12L, 2.5, 2), ("12", 3.5, 4), (13, 9, 4), ("none", 9, 4) })
        {
            table.ReplaceValue(key, "max_deck_size", value);
            Assert.Equal(expected, row.MaxDeckSize);
        }
        // An unknown column is passed over silently, while a value that cannot be converted
        // throws.
        table.ReplaceValue(12, "no_such_column", 5);
        Assert.Throws<FormatException>(() => table.ReplaceValue(12, "max_deck_size", "abc"));
    }

    /// <summary>
    /// Keys are built and parsed by empty table instances, so no rows need to be loaded. Order
    /// matters, as (1, 2) differs from (2, 1). Unlike the cells of a file, key parts are not
    /// converted: the text "2" for an int part throws.
    /// </summary>
    [Fact]
    public void ComposedKeysCompareByTheirParts()
    {
        var row = Content.Tables.Get<BundleProducts>()[new("Tier1WinBundle", "coin", "amount")];
        var parsed = new BundleProducts().ParsePrimaryKey(
            new Dictionary<string, object?> { ["bundle_name"] = "Tier1WinBundle", ["product_name"] = "coin", ["property_name"] = "amount" });
        Assert.Equal(new BundleProducts().GetPrimaryKey(row), parsed);
        Assert.NotEqual(new FootballerStats.Key(1, 2), new FootballerStats.Key(2, 1));
        Assert.Equal(17, new FootballerStats.Key(0, 0).GetHashCode());
        Assert.Throws<InvalidCastException>(
            () => new FootballerStats().ParsePrimaryKey(new Dictionary<string, object?> { ["footballer_id"] = 1, ["level"] = "2" }));
    }

    /// <summary>
    /// PostProcessData accepts the dangling name "none", so a missing row shows up only at the
    /// property that follows it. A cell left out of the text behaves the same way and does not give
    /// null.
    /// </summary>
    [Fact]
    public void AReferenceWithoutARowFailsOnlyWhenItIsRead()
    {
        var table = Read<Inapps>("""[{"name":"bag","default_bundle":"none"}]""");
        table.PostProcessData(Content.Tables);
        Assert.Throws<KeyNotFoundException>(() => table["bag"].DefaultBundleRef);
        Assert.Throws<KeyNotFoundException>(() => table["bag"].InappPriceTierNameRef);
    }

    /// <summary>
    /// The reference is looked up from the current cell, so ReplaceValue needs no second
    /// PostProcessData.
    /// </summary>
    [Fact]
    public void AReferenceFollowsItsCell()
    {
        var table = Read<Transactions>("""[{"name":"sale","bundle_name":"ludo_level"}]""");
        table.PostProcessData(Content.Tables);
        Assert.Equal("ludo_level", table["sale"].BundleNameRef.Name);
        table.ReplaceValue("sale", "bundle_name", "Tier1WinBundle");
        Assert.Equal("Tier1WinBundle", table["sale"].BundleNameRef.Name);
    }

    /// <summary>
    /// The range includes 0.4.0 and ends just before 2.0.0. A Version parsed without a third part
    /// has Build -1 and sorts below the same version with a 0, so 0.4 is too old while 2.0 still
    /// fits.
    /// </summary>
    [Theory]
    [InlineData("0.4", false)]
    [InlineData("0.4.0", true)]
    [InlineData("1.99.99", true)]
    [InlineData("2.0", true)]
    [InlineData("2.0.0", false)]
    public void SchemaVersionsHaveARange(string version, bool compatible) =>
        Assert.Equal(compatible, SchemaVersionManager.IsCompatibleVersion(Version.Parse(version)));

    /// <summary>
    /// Goes straight to the reader with the text, so a test needs no file; the file name in error
    /// messages comes from the table's runtime info.
    /// </summary>
    private static T Read<T>(string text) where T : class, ITable =>
        (T)JsonTableReader.Read(TableRuntimeInfo.GetTableRuntimeFromType(typeof(T))!, text);
}
