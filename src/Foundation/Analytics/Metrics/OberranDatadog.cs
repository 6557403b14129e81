/*
 * Builds JSON metrics and posts them to the configured endpoint. SendEvent moves the work to the
 * thread pool; SendEventAsync draws a random number, and for a sample that is kept CreateBody
 * joins the fixed header with the metric. The value is scaled up by the sampling rate, so that the
 * total over many calls stays about right.
 */
using System.Security.Cryptography;
using System.Text;
using Engine;
using Rules;

namespace Foundation.Analytics;

/// <summary>In percent.</summary>
public enum SampleRate
{
    /// <summary>
    /// The members divide 100 without remainder, which keeps the scaling in CreateBody exact; a
    /// rate of 3 would not.
    /// </summary>
    OnePercent = 1, TwoPercent = 2, FourPercent = 4, FivePercent = 5, TenPercent = 10, TwentyPercent = 20, TwentyFivePercent = 25, FiftyPercent = 50,
    HundredPercent = 100,
}

/// <summary>The analytics client's own metrics: it samples by itself and scales what it sends up by the rate.</summary>
public sealed class OberranDatadog(OberranDatadog.Configuration configuration)
{
    private const int LongestText = 99;

    /// <summary>
    /// Built once and serialized into each body. Sends may overlap, so it must not be changed after
    /// construction.
    /// </summary>
    private readonly OrderedDictionary<string, object?> payloadHeader = new()
    {
        ["appId"] = configuration.AppId,
        ["appVersion"] = configuration.AppVersion,
        ["environment"] = configuration.Environment,
        ["platform"] = configuration.Platform,
        ["extraTags"] = configuration.ExtraGlobalTags,
    };

    public sealed record Configuration(
        string AppId, string Endpoint, string AppVersion, string Environment, string Platform, List<object?> ExtraGlobalTags);

    /// <summary>The program gives it the endpoint's certificate to trust.</summary>
    public static HttpClient Http { get; set; } = new();

    /// <summary>
    /// Name and value are each cut to 99 characters.
    /// </summary>
    public static object? Tag(string name, string value) => new OrderedDictionary<string, object?> { ["tagVal"] = Cut(value), ["tagName"] = Cut(name) };

    /// <summary>
    /// Returns before the body is built, so the caller must leave the tag list unchanged
    /// afterwards.
    /// </summary>
    public void SendEvent(string metricName, MetricType metricType, List<object?> tags, SampleRate sampleRate, int value) =>
        Task.Run(() => SendEventAsync(metricName, metricType, tags, sampleRate, value)).Forget();

    /// <summary>Ends when the endpoint has answered, or chance has left the sample out.</summary>
    public async Task SendEventAsync(string metricName, MetricType metricType, List<object?> tags, SampleRate sampleRate, int value)
    {
        // The draw is 0 to 99. At TenPercent the numbers 0 to 9 go on and the other ninety stop
        // here; at HundredPercent none stops.
        if (RandomNumberGenerator.GetInt32(100) >= (int)sampleRate) return;
        var body = CreateBody(metricName, metricType, tags, sampleRate, value);
        using var request = new HttpRequestMessage(HttpMethod.Post, configuration.Endpoint) { Content = new StringContent(body, Encoding.UTF8) };
        try
        {
            await NetworkRequestEvents.Send(Http, request, Oberran.Instance.ShouldPublishHttpRequestInfo);
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException)
        {
            Log.Info($"Metric {metricName} was not sent: {e.Message}");
        }
    }

    private string CreateBody(string metricName, MetricType metricType, List<object?> tags, SampleRate sampleRate, int value)
    {
        // A count of 1 at TenPercent is sent as 10, at FourPercent as 25. Multiplying first
        // matters, since 1 / 10 would be 0 in whole numbers. The product is an int, so value may
        // be at most 21,474,836.
        var instance = new OrderedDictionary<string, object?> { ["value"] = value * 100 / (int)sampleRate };
        // Without tags the key is left out rather than sent as an empty list.
        if (tags.Count > 0) instance["tags"] = tags;
        var sample = new OrderedDictionary<string, object?>
        {
            ["name"] = $"{configuration.AppId}.{metricName}",
            ["type"] = metricType == MetricType.Counter ? "counter" : "sample",
            ["instances"] = new List<object?> { instance },
        };
        return Json.Serialize(new OrderedDictionary<string, object?> { ["global"] = payloadHeader, ["events"] = new List<object?> { sample } });
    }

    private static string Cut(string text) => text.Length > LongestText ? text[..LongestText] : text;
}
