/*
 * Keeps the player's test groups and segment, and passes changes on to the configuration plugin.
 * The static ABTestService forwards to the implementation in force, which the plugin asks for
 * groups and segment when a table is processed. The default implementation first stores a change
 * and then lets the plugin, if registered, rewrite the loaded tables. It saves the segment in
 * StoredSettings but holds the groups only in memory, so they must be set again after a restart.
 */
using System.Text;
using Engine;
using Foundation.Core;

namespace Foundation.Config;

public interface IABTestService
{
    void RegisterConfigurationABTestPlugin();
    string GetActiveUserGroup(string testName);
    string ActiveSegment { get; }
}

/// <summary>Which groups and segment the player belongs to.</summary>
public static class ABTestService
{
    public static IABTestService Implementation
    {
        get => ServiceProvider<IABTestService, DefaultABTestServiceImplementation>.Implementation;
        set => ServiceProvider<IABTestService, DefaultABTestServiceImplementation>.Implementation = value;
    }

    public static string ActiveSegment => Implementation.ActiveSegment;

    public static void RegisterConfigurationABTestPlugin() => Implementation.RegisterConfigurationABTestPlugin();

    public static string GetActiveUserGroup(string testName) => Implementation.GetActiveUserGroup(testName);
}

public sealed class DefaultABTestServiceImplementation : DataAsset, IABTestService, IServiceImplementation
{
    /// <summary>
    /// The group of a player who has none in a test; an overlay can list values for it as for any
    /// other group.
    /// </summary>
    private const string NoGroup = "Control";
    private const string defaultSegmentId = "default";
    private const string activeSegmentPrefsKey = "activeSegmentPrefsKey";

    private readonly Dictionary<string, string> activeTests = [];
    private ABTestConfigurationPlugin? plugin;
    private string? segment;

    /// <summary>
    /// One entry for each test name, as TestData compares by name alone; empty while no plugin is
    /// registered.
    /// </summary>
    public IReadOnlyCollection<TestData> AllTests => plugin?.GetAllTests() ?? [];

    public string[] ActiveTestNames => [.. activeTests.Keys];

    public string ActiveSegment
    {
        // Read from the stored settings at first use and then kept; an empty value counts as not
        // read yet.
        get => string.IsNullOrEmpty(segment) ? segment = StoredSettings.GetText(activeSegmentPrefsKey, defaultSegmentId)! : segment;
        set
        {
            segment = value;
            StoredSettings.SetText(activeSegmentPrefsKey, value);
            plugin?.ReplaceValuesForSegment(value);
        }
    }

    public void RegisterConfigurationABTestPlugin()
    {
        // A repeated call must not add a second plugin, which would handle the same tables again.
        if (plugin is not null) return;
        plugin = new ABTestConfigurationPlugin();
        ConfigurationService.AddPlugin(plugin);
    }

    /// <exception cref="ArgumentNullException">A name was missing; the other groups are in force.</exception>
    public void SetUserGroups((string? TestName, string? GroupName)[] tests)
    {
        var missing = new StringBuilder();
        foreach (var (test, group) in tests)
        {
            // A broken pair is only noted, so the valid ones after it still take effect before the
            // exception names all broken ones.
            if (string.IsNullOrEmpty(test) || string.IsNullOrEmpty(group))
            {
                missing.Append($"Test name:{test ?? "null"} Group:{group ?? "null"} ");
                continue;
            }
            // The dictionary serves tables processed later; the plugin call below changes those
            // already loaded.
            activeTests[test] = group;
            plugin?.ReplaceValuesForTest(test, group);
        }
        if (missing.Length > 0) throw new ArgumentNullException(nameof(tests), $"ABTest user groups cannot contain null!: {missing}");
    }

    public void RemoveUserFromTests(IEnumerable<string> testNames)
    {
        foreach (var name in testNames)
        {
            activeTests.Remove(name);
            // Loaded tables may still hold the old group's value, so the one for NoGroup, if the
            // test has it, is written over it.
            plugin?.ReplaceValuesForTest(name, NoGroup);
        }
    }

    public string GetActiveUserGroup(string test) => activeTests.GetValueOrDefault(test, NoGroup);

    public void SetSelfAsImplementation() => ABTestService.Implementation = this;

    public void OnSetAsImplementation(object? previousImplementation) { }

    public void OnRemovedAsImplementation()
    {
        if (plugin is not null) ConfigurationService.Remove(plugin);
    }
}
