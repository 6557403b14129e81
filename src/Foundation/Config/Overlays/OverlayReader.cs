/*
 * Reads a table's overlay file and sorts its entries into cells that depend on a test and cells
 * that depend on a segment. Each element is wrapped in an Entry, which checks the members it needs
 * and builds the TestData or SegmentData from them. A malformed entry throws a FormatException
 * that names its place, so the table's overlay is taken whole or not at all.
 */
using Rules;
using Rules.Configuration;

namespace Foundation.Config;

/// <summary>Reads the file that lies beside a table's own and changes single cells by test and segment.</summary>
internal static class OverlayReader
{
    /// <summary>Null when there is no such file or it holds no list.</summary>
    public static (List<TestData> Tests, List<SegmentData> Segments)? Read(ITable table, TableRuntimeInfo info, IFileReader reader)
    {
        var fileName = $"table_+abtest+{info.Schema.TableName}.json";
        if (!reader.FileExists(fileName) || Json.Deserialize(reader.ReadFileAsText(fileName)) is not List<object?> entries) return null;

        List<TestData> tests = [];
        List<SegmentData> segments = [];
        for (var i = 0; i < entries.Count; i++)
        {
            var entry = new Entry(entries[i], $"Entry {i + 1} of \"{fileName}\"");
            if (entry.IsTest) tests.Add(entry.ToTest(table, null));
            else segments.Add(entry.ToSegment(table));
        }
        // Tests nested in segments join the list as well, so that they can be found by test name.
        tests.AddRange(segments.SelectMany(segment => segment.GetABTestData()));
        return (tests, segments);
    }

    private sealed class Entry(object? json, string place)
    {
        private readonly Dictionary<string, object?> members = json as Dictionary<string, object?> ?? throw new FormatException($"{place} is no object.");

        public bool IsTest => IsTestData(members);

        public TestData ToTest(ITable table, string? segment) =>
            new(Get<string>("test"), Get<string>("column"), Get<Dictionary<string, object?>>("pk"), table, Get<Dictionary<string, object?>>("group_values"), segment);

        /// <summary>
        /// A value that is an object with both test members becomes a nested test, which needs its
        /// own "column" and "pk"; anything else stays as it was read.
        /// </summary>
        public SegmentData ToSegment(ITable table) =>
            new(Get<string>("column"), Get<Dictionary<string, object?>>("pk"), table, Get<Dictionary<string, object?>>("segment_values").ToDictionary(
                value => value.Key,
                value => value.Value is Dictionary<string, object?> nested && IsTestData(nested)
                    ? new Entry(nested, $"{place}, segment \"{value.Key}\",").ToTest(table, value.Key)
                    : value.Value));

        /// <summary>
        /// Both members are required: a top-level entry with only one of them is read as a segment
        /// entry.
        /// </summary>
        private static bool IsTestData(Dictionary<string, object?> entry) => entry.ContainsKey("test") && entry.ContainsKey("group_values");

        /// <summary>
        /// A missing member, a null and a wrong type end in the same exception, because the cast
        /// gives null for all three.
        /// </summary>
        private T Get<T>(string name) where T : class =>
            members.GetValueOrDefault(name) as T ?? throw new FormatException($"{place} has no valid \"{name}\".");
    }
}
