using System.Security.Cryptography;
using System.Text.Json;

namespace LocalServer.Telemetry;

/// <summary>What signs the game's analytics. Made at the server's first start, for both sides.</summary>
/// <param name="ApiKey">Also the first part of the host name that events are sent to.</param>
public sealed record TelemetryKeys(string ApiKey, string HmacKey)
{
    private const string FileName = "telemetry-keys.json";

    internal static TelemetryKeys LoadOrCreate(string folder)
    {
        var stored = PrivateFile.ReadOrCreate(Path.Combine(folder, FileName), () => JsonSerializer.SerializeToUtf8Bytes(
            new TelemetryKeys(RandomNumberGenerator.GetHexString(16, lowercase: true), RandomNumberGenerator.GetHexString(64, lowercase: true))));
        return JsonSerializer.Deserialize<TelemetryKeys>(stored) ?? throw new InvalidDataException($"{FileName} holds no keys. Delete it: new ones are made.");
    }
}
