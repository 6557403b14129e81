/*
 * Compares the text files of the languages with the English one, and the English one with the
 * names that the tables use. Run reads a file for each language, looks up the names in English,
 * and then compares keys and gaps in both directions. Read reports an unusable file and goes on
 * with an empty dictionary, so the other languages are still checked.
 */
using System.Text.RegularExpressions;
using Rules;
using Rules.Configuration;
using Rules.Tables;
using Rules.Wyx;

namespace Numbers.Checks;

/// <summary>All languages have all texts, with the same gaps, and whatever the tables name has one.</summary>
public static partial class TextCheck
{
    private const string Reference = "en";

    /// <param name="folder">Where the texts stand, one file for each language.</param>
    public static void Run(string folder, ITableProvider tables, Problems problems)
    {
        // English must be among the languages, or the lookup in the next line throws.
        var languages = tables.Get<Languages>().Keys.ToDictionary(code => code, code => Read(folder, code, problems));
        var english = languages[Reference];
        foreach (var name in NamesIn(tables).Where(name => !english.ContainsKey(name))) problems.Add($"{FileOf(Reference)}: \"{name}\" has no name");
        foreach (var (code, texts) in languages)
        {
            foreach (var (key, text) in texts)
            {
                // The order matters: an empty text is reported only as empty, and gaps are
                // compared only once the English text is known to exist.
                if (string.IsNullOrWhiteSpace(text)) problems.Add($"{FileOf(code)}, \"{key}\": the text is empty");
                else if (!english.TryGetValue(key, out var original)) problems.Add($"{FileOf(Reference)}: \"{key}\" is missing, {code} has it");
                else if (GapsOf(text) != GapsOf(original)) problems.Add($"{FileOf(code)}, \"{key}\": the gaps must be {GapsOf(original)} as in {Reference}");
            }
            // The loop above sees only the keys that this language has; this one finds those that
            // it lacks.
            foreach (var key in english.Keys.Where(key => !texts.ContainsKey(key))) problems.Add($"{FileOf(code)}: \"{key}\" is missing");
        }
    }

    private static string FileOf(string code) => $"{code}_text.json";

    private static IEnumerable<string> NamesIn(ITableProvider tables) =>
        [.. tables.Get<Products>().Keys, .. tables.Get<TrophyRoadTierCustomization>().Values.Select(look => look.StadiumName), .. OffersIn(tables)];

    /// <summary>What has a price and a picture is sold in the shop, under its own name.</summary>
    private static IEnumerable<string> OffersIn(ITableProvider tables) =>
        tables.Get<Transactions>().Values.Where(sold => sold.CostName is not null && tables.Get<BundlesExtension>().ContainsKey(sold.BundleName ?? "")).Select(sold => sold.Name);

    /// <summary>
    /// A value that is no string becomes an empty text, which Run then reports under its key.
    /// </summary>
    private static Dictionary<string, string> Read(string folder, string code, Problems problems)
    {
        var file = Path.Combine(folder, FileOf(code));
        if (File.Exists(file) && Json.Deserialize(File.ReadAllText(file)) is Dictionary<string, object?> texts)
            return texts.ToDictionary(text => text.Key, text => text.Value as string ?? "");
        problems.Add($"{FileOf(code)}: the file is missing or no JSON object");
        return [];
    }

    /// <summary>
    /// Order and repetition of gaps do not count, since languages arrange words differently: "{1}
    /// of {0}" and "{0}, {1}, {0}" both give "[{0} {1}]".
    /// </summary>
    private static string GapsOf(string text) => $"[{string.Join(' ', Gap().Matches(text).Select(gap => gap.Value).Distinct().Order())}]";

    /// <summary>
    /// A gap begins with a digit and includes its format, so "{0}" and "{0:0.0}" differ, while
    /// "{name}" is plain text.
    /// </summary>
    [GeneratedRegex(@"\{\d[^}]*\}")]
    private static partial Regex Gap();
}
