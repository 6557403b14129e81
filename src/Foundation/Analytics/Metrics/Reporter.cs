/*
 * Turns metric samples into JSON bodies and posts them to one endpoint. The constructor checks the
 * settings and works out the version tags once. SendEvent checks the rate and the on/off switch,
 * then has GenerateMessagePayload build the body and PostAsync send it on the thread pool. A post
 * that fails comes back as false, but a bad argument comes back as an exception.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Foundation.Analytics;

public enum MetricType { Counter, Histogram }

public sealed record DataDogTag(
    [property: JsonPropertyName("tagName"), JsonPropertyOrder(0)] string? TagName, [property: JsonPropertyName("tagVal"), JsonPropertyOrder(1)] string? TagValue);

/// <summary>
/// The argument's name goes into the message only; ParamName stays null.
/// </summary>
public sealed class InvalidNullOrEmptyArgumentException(string argument) : ArgumentException($"'{argument}' is not initialized correctly");

/// <summary>Posts metric samples, one a request, with the rate they were taken at. It neither samples nor tries again.</summary>
public sealed class Reporter
{
    /// <summary>
    /// Holds for the global tags and for an event's tags separately. The header can therefore carry
    /// 33: 30 global ones and the three version tags.
    /// </summary>
    private const int MaxTagNumber = 30;

    private readonly string endpoint;
    private readonly string appId;
    private readonly string environment;
    private readonly string platform;
    private readonly string? uid;
    private readonly int[] appVersion;
    private readonly DataDogTag[] versionTags;
    private DataDogTag[] globalTags = [];
    private bool enabled = true;

    public Reporter(string? endpoint, string? appId, string? appVersion, string? environment, string? platform, string? uid = null, DataDogTag[]? globalTags = null)
    {
        this.endpoint = Given(endpoint, nameof(endpoint));
        this.appId = Given(appId, nameof(appId));
        var parts = Given(appVersion, nameof(appVersion)).Split('.');
        if (parts.Length < 3) throw new InvalidNullOrEmptyArgumentException(nameof(appVersion));
        this.environment = Given(environment, nameof(environment));
        this.platform = Given(platform, nameof(platform));
        // A blank uid becomes null, which leaves the UID property out of the JSON.
        this.uid = string.IsNullOrWhiteSpace(uid) ? null : uid;
        // All parts are parsed, also those after the third, so a suffix such as "2-beta" throws a
        // FormatException. Leading zeros go: "1.04.2" is sent as "1.4.2".
        this.appVersion = [.. parts.Select(p => int.Parse(p, CultureInfo.InvariantCulture))];
        string[] names = ["major", "minor", "patch"];
        versionTags = [.. names.Select((name, i) => new DataDogTag(name, this.appVersion[i].ToString(CultureInfo.InvariantCulture)))];
        SetGlobalTags(globalTags);
    }

    /// <summary>The program gives it the endpoint's certificate to trust.</summary>
    public static HttpClient Http { get; set; } = new();

    /// <summary>
    /// Replaces the whole set; null clears it. The tags are copied, so later changes to the
    /// caller's array have no effect.
    /// </summary>
    public void SetGlobalTags(DataDogTag[]? tags)
    {
        if (tags?.Length > MaxTagNumber) throw new ArgumentException("GlobalTags have too many tags");
        globalTags = [.. tags ?? []];
    }

    public void Start() => enabled = true;

    public void Stop() => enabled = false;

    /// <summary>True when the endpoint answered 200.</summary>
    public async Task<bool> SendEvent(MetricType metricType, string metricName, int value, DataDogTag[]? tags, float sampleRate)
    {
        // The negated pattern also turns away NaN, for which both comparisons are false. The check
        // comes before the switch, so a bad rate throws even while reporting is stopped.
        if (sampleRate is not (>= 0 and <= 1)) throw new ArgumentOutOfRangeException(nameof(sampleRate), "Sample rate must be between 0 and 1");
        if (!enabled) return false;
        // Elsewhere, because the first request of a run takes longer than a frame.
        return await Task.Run(() => PostAsync(GenerateMessagePayload(metricType, metricName, value, tags, sampleRate))).ConfigureAwait(false);
    }

    private async Task<bool> PostAsync(string body)
    {
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, endpoint) { Content = new StringContent(body, Encoding.UTF8) };
            // Only the status matters, so the call returns with the headers and does not wait for
            // the body.
            using var response = await Http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead);
            return (int)response.StatusCode == 200;
        }
        catch (Exception)
        {
            // Samples may be lost, whatever the reason.
            return false;
        }
    }

    /// <summary>
    /// Runs before PostAsync is entered and so outside its catch: too many tags or an unknown
    /// metric type reach the awaiter of SendEvent as an exception.
    /// </summary>
    private string GenerateMessagePayload(MetricType metricType, string metricName, int value, DataDogTag[]? tags, float sampleRate)
    {
        if (tags?.Length > MaxTagNumber) throw new ArgumentException("Event have too many tags");
        // With appId "game" and metricName "login" the event is named "game.login". Only the first
        // three version parts are sent, and null tags are left out of the event.
        return JsonSerializer.Serialize(new PayloadMessage(
            new PayloadHeader(uid, appId, environment, platform, string.Join('.', appVersion.Take(3)), [.. globalTags, .. versionTags]),
            [new PayloadEvent($"{appId}.{metricName}", TypeText(metricType), [new PayloadEventInstance(value, tags, sampleRate)])]));
    }

    /// <summary>
    /// The server's word for a histogram is "sample", so the enum names can't be written out
    /// directly.
    /// </summary>
    private static string TypeText(MetricType type) => type switch
    {
        MetricType.Counter => "counter",
        MetricType.Histogram => "sample",
        _ => throw new ArgumentException("Unexpected metric type"),
    };

    private static string Given(string? value, string name) => string.IsNullOrEmpty(value) ? throw new InvalidNullOrEmptyArgumentException(name) : value;

    private sealed record PayloadMessage(
        [property: JsonPropertyName("global")] PayloadHeader Global, [property: JsonPropertyName("events")] PayloadEvent[] Events);

    private sealed record PayloadHeader(
        [property: JsonPropertyName("UID"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] string? Uid,
        [property: JsonPropertyName("appId")] string AppId,
        [property: JsonPropertyName("environment")] string Environment,
        [property: JsonPropertyName("platform")] string Platform,
        [property: JsonPropertyName("appVersion")] string AppVersion,
        [property: JsonPropertyName("extraTags")] DataDogTag[] ExtraTags);

    private sealed record PayloadEvent(
        [property: JsonPropertyName("name")] string Name, [property: JsonPropertyName("type")] string Type,
        [property: JsonPropertyName("instances")] PayloadEventInstance[] Instances);

    private sealed record PayloadEventInstance(
        [property: JsonPropertyName("value")] int Value,
        [property: JsonPropertyName("tags"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] DataDogTag[]? Tags,
        [property: JsonPropertyName("sample_rate")] float SampleRate);
}
