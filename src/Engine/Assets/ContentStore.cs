using System.Security.Cryptography;

namespace Engine;

/// <summary>
/// Lays a published version out as a folder tree with the catalog's paths, because files look for their neighbours beside them. What
/// other folders have already, such as the one that came with the game, is copied and not downloaded.
/// </summary>
public sealed class ContentStore(string folder, params IReadOnlyList<string> others)
{
    /// <summary>After that the line counts as dead. A slow one may take as long as it needs.</summary>
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(15);

    private static readonly HttpClient Http = new() { Timeout = Timeout.InfiniteTimeSpan };

    // Waiting for a free line does not count as the time of a download.
    private static readonly SemaphoreSlim Lines = new(8);

    /// <summary>False when the file must be downloaded.</summary>
    public bool Provide(string path, ContentFile file)
    {
        var place = PlaceOf(path);
        if (IsSame(place, file)) return true;
        if (others.Select(other => SafeFile.Below(other, path)).FirstOrDefault(found => found is not null && IsSame(found, file)) is not { } same) return false;
        SafeFile.CreateFolder(Path.GetDirectoryName(place)!);
        // A copy that breaks off is found by its hash, and made anew.
        File.Copy(same, place, overwrite: true);
        return true;
    }

    /// <exception cref="InvalidDataException">The server sent something else than the catalog promised.</exception>
    public async Task DownloadAsync(string path, ContentFile file, string address, CancellationToken cancellation)
    {
        var place = PlaceOf(path);
        await Lines.WaitAsync(cancellation);
        try
        {
            var bytes = await FetchAsync(new Uri(address), cancellation);
            if (Convert.ToHexStringLower(SHA256.HashData(bytes)) != file.Hash)
                throw new InvalidDataException($"\"{path}\" does not match its hash in the catalog.");
            SafeFile.WriteAllBytes(place, bytes);
        }
        finally
        {
            Lines.Release();
        }
    }

    private static async Task<byte[]> FetchAsync(Uri address, CancellationToken cancellation)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        silence.CancelAfter(LongestSilence);
        await using var body = await Http.GetStreamAsync(address, silence.Token);
        using var received = new MemoryStream();
        var part = new byte[16 * 1024];
        while (await body.ReadAsync(part, silence.Token) is > 0 and var count)
        {
            received.Write(part, 0, count);
            silence.CancelAfter(LongestSilence);
        }
        return received.ToArray();
    }

    private string PlaceOf(string path) =>
        SafeFile.Below(folder, path) ?? throw new InvalidDataException($"The catalog's path \"{path}\" leads out of the content.");

    private static bool IsSame(string place, ContentFile file) =>
        new FileInfo(place) is { Exists: true } info && info.Length == file.Size && ContentCatalog.HashOf(place) == file.Hash;
}
