using System.Security.Cryptography;

namespace Engine;

/// <summary>
/// Finds the files of a published version on this device: those that came with the game, and downloaded ones, which are named by
/// their hash, so that versions share what they have in common.
/// </summary>
public sealed class ContentStore(string shippedFolder, string downloadFolder)
{
    private static readonly HttpClient Http = new() { Timeout = TimeSpan.FromSeconds(60) };
    private static readonly Lock Writing = new();

    /// <summary>Null when the file must be downloaded.</summary>
    public string? Find(string path, ContentFile file)
    {
        if (SafeFile.Below(shippedFolder, path) is { } shipped && new FileInfo(shipped) is { Exists: true } info
            && info.Length == file.Size && ContentCatalog.HashOf(shipped) == file.Hash) return shipped;
        return new FileInfo(PlaceOf(path, file)) is { Exists: true } stored && stored.Length == file.Size ? stored.FullName : null;
    }

    /// <returns>Where the file lies now.</returns>
    /// <exception cref="InvalidDataException">The server sent something else than the catalog promised.</exception>
    public async Task<string> DownloadAsync(string path, ContentFile file, string address, CancellationToken cancellation = default)
    {
        var bytes = await Http.GetByteArrayAsync(new Uri(address), cancellation);
        if (Convert.ToHexStringLower(SHA256.HashData(bytes)) != file.Hash)
            throw new InvalidDataException($"\"{path}\" does not match its hash in the catalog.");
        var place = PlaceOf(path, file);
        // Files with equal content have one place, and may arrive together.
        lock (Writing) SafeFile.WriteAllBytes(place, bytes);
        return place;
    }

    // The ending stays: readers go by it.
    private string PlaceOf(string path, ContentFile file) => Path.Combine(downloadFolder, file.Hash + Path.GetExtension(path));
}
