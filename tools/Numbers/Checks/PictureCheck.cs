/*
 * Holds the picture names in three tables against the keys of "names.json"; the values there are
 * not read. The local Check does each comparison and reports the row and column, so a new table
 * with pictures needs just another call.
 */
using Rules;
using Rules.Configuration;
using Rules.Tables;

namespace Numbers.Checks;

/// <summary>Tables name pictures by short names, and "names.json" knows them all.</summary>
public static class PictureCheck
{
    /// <param name="content">The folder with "names.json".</param>
    public static void Run(string content, ITableProvider tables, Problems problems)
    {
        var names = (Dictionary<string, object?>)Json.Deserialize(File.ReadAllText(Path.Combine(content, "names.json")))!;
        foreach (var row in tables.Get<BundlesExtension>().Values) Check<BundlesExtension>(row.BundleName, "asset_key", row.AssetKey);
        foreach (var row in tables.Get<ProductsExtension>().Values) Check<ProductsExtension>(row.ProductName, "asset_key", row.AssetKey);
        foreach (var row in tables.Get<TrophyRoadTierCustomization>().Values)
        {
            Check<TrophyRoadTierCustomization>(row.TierId, "stadium_icon_name", row.StadiumIconName);
            // One column stands for two pictures: a background "park" needs both "park_sky" and
            // "park_land".
            Check<TrophyRoadTierCustomization>(row.TierId, "stadium_background", row.StadiumBackground + "_sky");
            Check<TrophyRoadTierCustomization>(row.TierId, "stadium_background", row.StadiumBackground + "_land");
        }

        void Check<T>(string key, string column, string? picture) where T : class, ITable
        {
            // A row may go without a picture: null is passed over.
            if (picture is not null && !names.ContainsKey(picture)) problems.Add<T>(key, column, $"names.json has no picture \"{picture}\"");
        }
    }
}
