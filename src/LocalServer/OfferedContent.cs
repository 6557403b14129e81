using System.Globalization;
using System.Text.Json;
using Rules;

namespace LocalServer;

/// <summary>The version of the content that sessions name, and its tables: client and server must have the same.</summary>
internal sealed record OfferedContent(int Version, string TableFolder)
{
    /// <exception cref="DirectoryNotFoundException">The version that was asked for is not published.</exception>
    public static OfferedContent Of(ServerSettings settings)
    {
        // Content says itself as which version it came with the game.
        using var environment = Json.Read(Path.Combine(settings.ContentFolder, "data", "environments", "production.json"), content => JsonDocument.Parse(content));
        var profile = environment.RootElement.GetProperty("assetCatalogProfile");
        var shipped = profile.GetProperty("contentVersion").GetInt32();
        var published = settings.PublishedContentFolder is { } folder ? Path.Combine(folder, profile.GetProperty("generationVersion").GetString()!) : null;
        var newest = NewestIn(published);
        // What the game before an update has published is of another generation.
        if (published is not null && newest == 0) ServerLog.Write($"No content is published in \"{published}\": players keep what their games came with.");
        var version = settings.ContentVersion ?? Math.Max(shipped, newest);
        if (version == shipped) return new(version, TablesIn(settings.ContentFolder));
        if (published is null || !IsPublished(published, version))
            throw new DirectoryNotFoundException($"Version {version} of the content is not published{(published is null ? "" : $" in \"{published}\"")}.");
        return new(version, TablesIn(Path.Combine(published, $"{version}")));
    }

    private static int NewestIn(string? published) => Directory.Exists(published)
        ? Directory.GetDirectories(published)
            .Select(folder => int.TryParse(Path.GetFileName(folder), NumberStyles.None, CultureInfo.InvariantCulture, out var version) ? version : 0)
            .Where(version => IsPublished(published, version))
            .DefaultIfEmpty().Max()
        : 0;

    // The catalog is written last.
    private static bool IsPublished(string published, int version) => File.Exists(Path.Combine(published, $"{version}", "desktop", $"catalog_{version}.json"));

    private static string TablesIn(string content) => Path.Combine(content, "Configurations");
}
