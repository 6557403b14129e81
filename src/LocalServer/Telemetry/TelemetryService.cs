/*
 * Receives analytics events and metric samples over HTTP and stores them in files under one
 * folder. Events must carry a valid checksum and get a file per package, while metrics are
 * appended to one file, a line per sample. Each keeps only a limited amount: old packages are
 * deleted and a full metrics file is set aside. One lock covers the writing, pruning and
 * forgetting. The answer to events also hands the game the user properties read from a local file.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace LocalServer.Telemetry;

/// <summary>Takes in what the game reports, keeps the latest of it in readable files, and sends nothing on.</summary>
internal sealed class TelemetryService(string folder, IReadOnlyDictionary<string, TelemetryKeys> keys, TimeProvider clock)
{
    private const int LargestBody = 1024 * 1024;
    private const int PackagesKept = 200;
    /// <summary>
    /// Checked before a sample is appended, so the file may pass this size by one sample.
    /// </summary>
    private const long LargestMetricsFile = 1024 * 1024;

    /// <summary>
    /// Guards lastPackage and the event and metrics files, since requests may run at the same time.
    /// </summary>
    private readonly Lock gate = new();
    /// <summary>
    /// Starting from the clock makes names go on rising after a restart, when a counter from 0
    /// would sort new packages before old ones. Starting at 1700000000000, the first file is
    /// 1700000000001.json.
    /// </summary>
    private long lastPackage = clock.GetUtcNow().ToUnixTimeMilliseconds();

    private string Packages => Path.Combine(folder, "events");

    /// <summary>Texts by name that the game is to hold for its player, to try out what it does then. Who wants that writes the file.</summary>
    private string Properties => Path.Combine(folder, "user-properties.json");

    private string Metrics => Path.Combine(folder, "metrics.jsonl");

    /// <summary>Events of the analytics client, with the key and a checksum over them.</summary>
    public async Task<IResult> ReceiveEvents(HttpRequest request)
    {
        var body = await ReadBody(request);
        if (!IsSigned(request, body)) return Results.Unauthorized();
        if (!IsObject(body)) return Results.BadRequest("The events are no JSON object.");
        lock (gate)
        {
            Directory.CreateDirectory(Packages);
            File.WriteAllText(Path.Combine(Packages, $"{++lastPackage}.json"), body);
            // Names have equally many digits, so sorting them as text puts the oldest first. With
            // 201 files, SkipLast(200) leaves just the oldest to delete.
            foreach (var old in Directory.GetFiles(Packages).Order().SkipLast(PackagesKept)) File.Delete(old);
        }
        return Results.Json(new { content = ReadProperties().Select(property => new { type = "user_property", name = property.Key, value = property.Value }) });
    }

    /// <summary>One sample of the client's metrics.</summary>
    public async Task<IResult> ReceiveMetric(HttpRequest request)
    {
        var body = await ReadBody(request);
        if (!IsObject(body)) return Results.BadRequest("The sample is no JSON object.");
        lock (gate)
        {
            Directory.CreateDirectory(folder);
            // One older file is kept; the next move overwrites it.
            if (new FileInfo(Metrics) is { Exists: true, Length: > LargestMetricsFile }) File.Move(Metrics, Metrics + ".old", overwrite: true);
            // Line breaks inside a sample become spaces, because Forget reads and drops samples
            // line by line.
            File.AppendAllText(Metrics, body.ReplaceLineEndings(" ") + "\n");
        }
        return Results.Ok();
    }

    /// <summary>Removes whatever names an account.</summary>
    public void Forget(string accountId)
    {
        // A package that contains the id is deleted whole, but of the metrics only the lines that
        // contain it. The older metrics file is searched as well.
        lock (gate)
        {
            if (Directory.Exists(Packages))
                foreach (var package in Directory.GetFiles(Packages).Where(file => File.ReadAllText(file).Contains(accountId))) File.Delete(package);
            foreach (var file in new[] { Metrics, Metrics + ".old" }.Where(File.Exists))
                File.WriteAllLines(file, File.ReadAllLines(file).Where(sample => !sample.Contains(accountId)));
        }
    }

    /// <summary>
    /// A missing file, a JSON null and a file that cannot be read or parsed all give an empty set,
    /// so the events are still accepted.
    /// </summary>
    private Dictionary<string, string> ReadProperties()
    {
        try
        {
            return File.Exists(Properties) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(Properties)) ?? [] : [];
        }
        catch (Exception e) when (e is JsonException or IOException)
        {
            ServerLog.Write($"{Properties} cannot be used: {e.Message}");
            return [];
        }
    }

    private bool IsSigned(HttpRequest request, string body)
    {
        if (keys.Values.FirstOrDefault(pair => pair.ApiKey == request.Headers["apikey"]) is not { } sender) return false;
        // The sender's protocol knows no other hash.
        var expected = HMACSHA1.HashData(Encoding.UTF8.GetBytes(sender.HmacKey), Encoding.UTF8.GetBytes(body));
        // A SHA-1 hash has 20 bytes. A longer checksum does not fit the buffer and fails to
        // decode; a shorter one fails the length comparison.
        var given = new byte[expected.Length];
        return Convert.TryFromBase64String(request.Headers["checksum"].ToString(), given, out var length) && length == expected.Length
            && CryptographicOperations.FixedTimeEquals(expected, given);
    }

    /// <summary>The web server refuses what is longer.</summary>
    private static async Task<string> ReadBody(HttpRequest request)
    {
        // Has to be set before the body is first read; after that the limit can no longer be
        // changed.
        request.HttpContext.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = LargestBody;
        using var reader = new StreamReader(request.Body);
        return await reader.ReadToEndAsync();
    }

    private static bool IsObject(string text)
    {
        try
        {
            // Empty or broken text throws and counts as no object; an array parses, but is turned
            // down by its kind.
            using var document = JsonDocument.Parse(text);
            return document.RootElement.ValueKind == JsonValueKind.Object;
        }
        catch (JsonException)
        {
            return false;
        }
    }
}
