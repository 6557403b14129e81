using System.Security.Cryptography;
using System.Text.Json;

namespace LocalServer.Telemetry;

/// <summary>What signs the analytics of one environment. Made at the server's first start, for both sides.</summary>
/// <param name="ApiKey">Also the first part of the host name that events are sent to.</param>
public sealed record TelemetryKeys(string ApiKey, string HmacKey)
{
    private const string FileName = "telemetry-keys.json";

    private static readonly string[] Environments = ["production", "staging"];

    internal static IReadOnlyDictionary<string, TelemetryKeys> LoadOrCreate(string folder)
    {
        var file = Path.Combine(folder, FileName);
        if (File.Exists(file) && Read(file) is { } stored) return stored;
        var made = Environments.ToDictionary(name => name, _ => new TelemetryKeys(NewKey(), NewKey()));
        PrivateFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(made));
        return made;
    }

    private static Dictionary<string, TelemetryKeys>? Read(string file)
    {
        try
        {
            var keys = JsonSerializer.Deserialize<Dictionary<string, TelemetryKeys>>(File.ReadAllBytes(file)) ?? [];
            return Environments.All(name => keys.GetValueOrDefault(name) is { ApiKey: not null, HmacKey: not null })
                ? keys
                : throw new JsonException("An environment has no keys.");
        }
        catch (JsonException e)
        {
            // Nobody else holds them, so new ones do as well.
            ServerLog.Write($"New telemetry keys are made, because {file} cannot be used: {e.Message}");
            return null;
        }
    }

    private static string NewKey() => new Guid(RandomNumberGenerator.GetBytes(16)).ToString();
}
