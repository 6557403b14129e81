/*
 * Overwrites single table cells with the values that fit the player's segment and test groups.
 * OnProcessedTable reads a table's overlay, keeps its entries and applies them; the
 * ReplaceValuesFor methods go over the kept entries again when a group or the segment changes, for
 * loaded tables only. Both ways end in ReplaceValue, and the entries stay until
 * OnTablesCacheClear.
 */
using Rules.Configuration;

namespace Foundation.Config;

/// <summary>Puts the values of the player's segment and test groups into freshly loaded tables, and again when these change.</summary>
public sealed class ABTestConfigurationPlugin : IConfigurationPlugin
{
    /// <summary>
    /// Grouped by test name, as one test can change several cells. A lookup gives an empty sequence
    /// for an unknown name, so ReplaceValuesForTest needs no check.
    /// </summary>
    private readonly Dictionary<TableRuntimeInfo, ILookup<string, TestData>> abTests = [];
    private readonly Dictionary<TableRuntimeInfo, List<SegmentData>> segments = [];

    private static IConfigurationInternalProvider? Provider => ConfigurationService.Loader as IConfigurationInternalProvider;

    public void OnProcessedTable(ITable? table, TableRuntimeInfo info, IFileReader reader)
    {
        if (table is null || Provider is null) return;
        // An overlay without tests leaves no entry in abTests and is read anew each time its table
        // is processed; that's why segments is assigned by index, where Add would throw the second
        // time.
        if (!abTests.ContainsKey(info) && OverlayReader.Read(table, info, reader) is { } overlay)
        {
            if (overlay.Tests.Count > 0) abTests.Add(info, overlay.Tests.ToLookup(test => test.TestName));
            if (overlay.Segments.Count > 0) segments[info] = overlay.Segments;
        }
        // Segments come before tests, so where both have a value for the same cell, the test's is
        // written last.
        foreach (var entry in segments.GetValueOrDefault(info, [])) ReplaceValue(entry, ABTestService.ActiveSegment, info);
        if (!abTests.TryGetValue(info, out var tests)) return;
        foreach (var test in tests.SelectMany(test => test)) ReplaceValue(test, ABTestService.GetActiveUserGroup(test.TestName), info);
    }

    public void OnTablesCacheClear()
    {
        abTests.Clear();
        segments.Clear();
    }

    public void OnTableDataModified() { }

    public void OnSegmentIdChanged(string activeSegment) => ReplaceValuesForSegment(activeSegment);

    public void ReplaceValuesForTest(string testName, string group)
    {
        if (abTests.Count == 0 || Provider is not { } provider) return;
        foreach (var (info, tests) in abTests)
            if (provider.IsLoaded(info.TableType))
                foreach (var test in tests[testName]) ReplaceValue(test, group, info);
        provider.TriggerOnTableDataModifiedEvent();
    }

    public void ReplaceValuesForSegment(string activeSegment)
    {
        if (segments.Count == 0 || Provider is not { } provider) return;
        foreach (var (info, entries) in segments)
            if (provider.IsLoaded(info.TableType))
                foreach (var entry in entries) ReplaceValue(entry, activeSegment, info);
    }

    /// <summary>One for each name.</summary>
    public IReadOnlyCollection<TestData> GetAllTests() => abTests.Values.SelectMany(tests => tests).SelectMany(test => test).ToHashSet();

    private static void ReplaceValue(IUserSegmentation entry, string? key, TableRuntimeInfo info)
    {
        // An entry needn't have a value for each group or segment; without one the cell is left as
        // it stands.
        if (key is null || !entry.Values.TryGetValue(key, out var value)) return;
        // A segment's value can be a test, whose group then picks the value: segment "a" leads to
        // test "t", and its group "b" to 5, which goes into the cell.
        if (value is TestData nested) ReplaceValue(nested, ABTestService.GetActiveUserGroup(nested.TestName), info);
        else ConfigurationService.ReplaceValueInTable(info.TableType, entry.Table.ParsePrimaryKey(entry.PK), entry.ColumnName, value, batchMode: true);
    }
}
