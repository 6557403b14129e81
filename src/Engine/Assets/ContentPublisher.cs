namespace Engine;

/// <summary>Lays content down as a numbered version, where a plain file server can offer it.</summary>
public static class ContentPublisher
{
    /// <summary>Holds the catalog of a version for this kind of machine. All desktops share one.</summary>
    public const string PlatformFolder = "desktop";

    /// <summary>Stands beside the versions and names the one that was published last.</summary>
    public const string LatestFile = "latest.txt";

    /// <summary>What the server alone reads.</summary>
    private const string ServerFolder = "server";

    /// <param name="content">The folder with the content.</param>
    /// <param name="target">Gets a folder named like the version.</param>
    /// <returns>The folder of the version.</returns>
    /// <exception cref="IOException">The version exists: games may have it already, so it must never change.</exception>
    public static string Publish(string content, string target, int version)
    {
        var folder = Path.Combine(target, $"{version}");
        if (Directory.Exists(folder)) throw new IOException($"Version {version} is published already: take the next number.");
        foreach (var file in Directory.EnumerateFiles(content, "*", SearchOption.AllDirectories))
        {
            var path = Path.GetRelativePath(content, file);
            if (path.Split('/', '\\')[0] == ServerFolder) continue;
            var copy = Path.Combine(folder, path);
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        // Last: without its catalog nobody sees a version that is half copied.
        var json = ContentCatalog.Of(folder).ToJson();
        var catalog = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, PlatformFolder)).FullName, $"catalog_{version}.json");
        File.WriteAllText(catalog + ".new", json);
        File.Move(catalog + ".new", catalog);
        File.WriteAllText(Path.Combine(target, LatestFile), $"{version}");
        return folder;
    }
}
