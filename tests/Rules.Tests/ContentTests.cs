/*
 * Checks the game's content with the same ContentChecks.Run in two ways: the real content must
 * have no problems, and a copy with one deliberate fault must yield exactly the expected messages.
 * A further test has the Numbers tool write its tables into a temporary folder and compares them
 * with those in the content.
 */
using Numbers.Checks;
using Numbers.Tables;

namespace Rules.Tests;

public class ContentTests
{
    /// <summary>
    /// Static, so that the checks run once for the class. FaultsAreToldWithTheirPlace also
    /// subtracts these, so a real problem does not fail its cases as well.
    /// </summary>
    private static readonly IReadOnlyList<string> Problems = ContentChecks.Run(Content.Folder);

    [Fact]
    public void TablesAndTextsAreSound() => Assert.True(Problems.Count == 0, string.Join('\n', Problems));

    [Fact]
    public void TheToolWritesTheTablesThatTheGameReads()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            AllTables.Write(folder);
            // Starts from the tables in the content and compares whole texts, so even a changed
            // space counts. A table that the tool does not write makes the reading throw.
            var others = Directory.GetFiles(Path.Combine(Content.Folder, "Configurations"), "table_*").Select(file => Path.GetFileName(file))
                .Where(file => File.ReadAllText(Path.Combine(Content.Folder, "Configurations", file)) != File.ReadAllText(Path.Combine(folder, file))).ToArray();
            Assert.True(others.Length == 0, $"""
                {string.Join('\n', others)}
                Tables are changed in tools/Numbers, which writes them: dotnet run -c Release --project tools/Numbers -- tables
                """);
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    /// <summary>
    /// Each case names a file, a text in it, what replaces the text, and then the problems in the
    /// order in which they are told. One fault can bring two: renaming max_deck_size leaves an
    /// unknown column and a missing one. Parentheses are demanded because operators group to the
    /// right: at level 2, "level - 1 - 1" would be 2 - (1 - 1) = 2 and not 0.
    /// </summary>
    [Theory]
    [InlineData("Configurations/table_DeckSettings.json", "\"max_deck_size\": 11", "\"max_deck_size\": \"11\"",
        "table_DeckSettings.json, row \"number 1\", max_deck_size: \"11\" does not fit Int32")]
    [InlineData("Configurations/table_DeckSettings.json", "max_deck_size", "max_deck",
        "table_DeckSettings.json, row \"number 1\", max_deck: the table has no such column",
        "table_DeckSettings.json, row \"number 1\", max_deck_size: it is missing")]
    [InlineData("Configurations/table_StartDeck.json", "\"footballer_id\": 1}", "\"footballer_id\": 99}",
        "table_StartDeck.json, row \"0\", footballer_id: FootballerInfo has no row \"99\"")]
    [InlineData("Configurations/table_wyx.inapps.json", "\"default_bundle\": \"bag_of_cash\"", "\"default_bundle\": \"none\"",
        "table_wyx.inapps.json, row \"bag_of_cash\": Bundles has no row \"none\".")]
    [InlineData("Configurations/table_wyx.transactions.json", "_current[ludo,level] == 1\"", "_current[ludo,wage] == 1\"",
        "table_wyx.transactions.json, row \"ludo_upgrade_level_2\", condition_expression: Property not found on Bundle Dictionary: (Product Id: ludo Property Id: wage)")]
    [InlineData("Configurations/table_wyx.transactions.json", "_current[ludo,level] == 1\"", "_current[ludo,level] - 1 - 1 == 1\"",
        "table_wyx.transactions.json, row \"ludo_upgrade_level_2\", condition_expression: put parentheses into \"_current[ludo,level]-1-1\": operators group to the right")]
    [InlineData("Configurations/table_wyx.transactions.json", "_current[ludo,level] == 1\"", "_current[ludo,level] = 1\"",
        "table_wyx.transactions.json, row \"ludo_upgrade_level_2\", condition_expression: \"1\" at character 24 does not fit")]
    [InlineData("Configurations/table_wyx.products_costs.json", "\"cash\", \"property_name\": \"amount\", \"value\": 65}", "\"cash\", \"property_name\": \"amount\", \"value\": 140}",
        "table_GachaPack.json, row \"city_pack_1\": its cash buys coins for packs with more cards")]
    [InlineData("de_text.json", "\"coin\"", "\"coins\"", "en_text.json: \"coins\" is missing, de has it", "de_text.json: \"coin\" is missing")]
    [InlineData("names.json", "\"chest_of_coins\"", "\"chest\"", "table_BundlesExtension.json, row \"chest_of_coins\", asset_key: names.json has no picture \"chest_of_coins\"")]
    public void FaultsAreToldWithTheirPlace(string file, string text, string broken, params string[] problems)
    {
        var copy = Directory.CreateTempSubdirectory().FullName;
        try
        {
            Directory.CreateDirectory(Path.Combine(copy, "Configurations"));
            // The relative path keeps each file in its place, either under Configurations or
            // directly in the copy.
            foreach (var original in Directory.GetFiles(Path.Combine(Content.Folder, "Configurations")).Concat(Directory.GetFiles(Content.Folder, "*.json")))
                File.Copy(original, Path.Combine(copy, Path.GetRelativePath(Content.Folder, original)));
            var changed = File.ReadAllText(Path.Combine(copy, file));
            // Without this, a text that has gone from the content would leave the copy unbroken,
            // and the test would fail further down with a misleading message.
            Assert.Contains(text, changed);
            // Replaces the text wherever it occurs in the file, so it must be long enough to hit
            // only what is meant.
            File.WriteAllText(Path.Combine(copy, file), changed.Replace(text, broken));
            // Compares the whole list, so a problem too many fails as much as one too few.
            Assert.Equal(problems, ContentChecks.Run(copy).Except(Problems));
        }
        finally
        {
            Directory.Delete(copy, true);
        }
    }
}
