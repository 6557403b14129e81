/*
 * Turns a content version into the remote addresses of its folder and its catalog. Load reads the
 * address pattern from a JSON file, and the path methods then fill its gaps from the environment
 * passed to them; the Environment property feeds only GenerationVersion and BundledContentVersion.
 * GetRemoteCatalogPath builds on DynamicLoadPath, adding the platform folder and the catalog's
 * file name.
 */
using System.Globalization;
using System.Text.Json;
using Engine;
using Foundation.Core;
using Rules;

namespace Foundation.Config;

/// <summary>Says how the address of a version is built.</summary>
public sealed class ZoAssetCatalogRuntimeSettings
{
    private const string FileName = "zo_settings.json";
    private const string CustomFileKey = "ZoAssetCatalogRuntimeDataPath";

    public required string RemoteInfix { get; init; }

    public IReadOnlyList<string> ProfileVariableProperties { get; init; } = [];

    public required EnvironmentContext Environment { get; set; }

    /// <summary>Values for names in <see cref="RemoteInfix"/> that are neither the generation nor the version.</summary>
    public Func<string, string>? PropertyProcessorDelegate { get; init; }

    public string GenerationVersion => Environment.RuntimeProfile.generationVersion;

    public int BundledContentVersion => Environment.RuntimeProfile.contentVersion;

    /// <exception cref="InvalidDataException">The settings file is broken.</exception>
    public static async Task<ZoAssetCatalogRuntimeSettings> Load(EnvironmentContext environment, Func<string, string>? processor)
    {
        // A path stored under CustomFileKey takes the place of the bundled file; the exception
        // below names whichever was read.
        var path = StoredSettings.GetText(CustomFileKey, null) ?? Path.Combine(GameLoop.Current.Assets.ContentFolder, FileName);
        var file = await Task.Run(() => Json.Read(path, static text => JsonSerializer.Deserialize<SettingsFile>(text, JsonSerializerOptions.Web)));
        return new ZoAssetCatalogRuntimeSettings
        {
            Environment = environment,
            RemoteInfix = file.RemoteInfix ?? throw new InvalidDataException($"\"{path}\" lacks \"remoteInfix\"."),
            ProfileVariableProperties = file.ProfileVariableProperties ?? [],
            PropertyProcessorDelegate = processor,
        };
    }

    /// <summary>The remote folder of a version; a negative one means the version that came with the game.</summary>
    public string DynamicLoadPath(EnvironmentContext environment, int version)
    {
        // With a bundled contentVersion of 120, -1 gives "120", while 0 stays "0". The invariant
        // culture keeps the device's number format out of the address.
        var shown = (version < 0 ? environment.RuntimeProfile.contentVersion : version).ToString(CultureInfo.InvariantCulture);
        var infix = RemoteInfix.Replace("{GenerationVersion}", environment.RuntimeProfile.generationVersion).Replace("{ContentVersion}", shown);
        // Names are replaced one after another, so a value that itself holds a later name in
        // braces is filled too. Without a delegate these gaps stay in the address as written.
        if (PropertyProcessorDelegate is { } valueOf)
            infix = ProfileVariableProperties.Aggregate(infix, (text, name) => text.Replace($"{{{name}}}", valueOf(name)));
        return Join(environment.DataStorageEndpoint, infix);
    }

    public static string DefaultGenerationPath(EnvironmentContext environment) =>
        Join(environment.DataStorageEndpoint, environment.RuntimeProfile.generationVersion);

    /// <summary>
    /// A negative version selects the bundled version's folder, but goes to CatalogCache.FileName
    /// unchanged.
    /// </summary>
    public string GetRemoteCatalogPath(EnvironmentContext environment, int version) =>
        Join(DynamicLoadPath(environment, version), $"{ContentPublisher.PlatformFolder}/{CatalogCache.FileName(version)}");

    /// <summary>
    /// Leaves one slash at the seam: "a/" and "/b" give "a/b", as do "a" and "b".
    /// </summary>
    internal static string Join(string address, string part) => $"{address.TrimEnd('/')}/{part.TrimStart('/')}";

    private sealed record SettingsFile(string? RemoteInfix, string[]? ProfileVariableProperties);
}
