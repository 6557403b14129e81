/*
 * Keeps the one metrics client that analytics uses for reports about itself. The first use of
 * Instance reads the endpoint and builds the client; with an empty endpoint the client stays null
 * and later sends do nothing.
 */
namespace Foundation.Analytics;

public sealed class OberranDatadogReporter
{
    private static readonly Lazy<OberranDatadogReporter> LazyInstance = new(() => new OberranDatadogReporter());

    private readonly OberranDatadog? datadog;

    private OberranDatadogReporter()
    {
        // Decided once: an endpoint set after the first use of Instance has no effect.
        if (Endpoint.Length == 0) return;
        var version = OberranDefaults.ClientModuleVersion.Split('.');
        // A version with fewer parts gives empty texts instead of an index error.
        string Part(int index) => index < version.Length ? version[index] : "";
        datadog = new OberranDatadog(new OberranDatadog.Configuration(
            "zooberran", Endpoint, $"{Part(0)}.{Part(1)}.{Part(2)}", "production", OberranDefaults.Platform,
            [
                OberranDatadog.Tag("bundleId", OberranDefaults.BundleId), OberranDatadog.Tag("major", Part(0)), OberranDatadog.Tag("minor", Part(1)),
                OberranDatadog.Tag("patch", Part(2)),
            ]));
    }

    /// <summary>Set by the program before the first use; without it nothing is sent.</summary>
    public static string Endpoint { get; set; } = "";

    public static OberranDatadogReporter Instance => LazyInstance.Value;

    /// <summary>Returns at once; what cannot be sent is lost.</summary>
    public void SendCounterMetric(string metricName, SampleRate sampleRate, List<object?>? tags, int value) =>
        datadog?.SendEvent(metricName, MetricType.Counter, tags ?? [], sampleRate, value);
}
