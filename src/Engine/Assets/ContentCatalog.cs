using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>One file of a published version of the content.</summary>
/// <param name="Hash">SHA-256 of what is in it, as 64 lowercase hex digits.</param>
/// <param name="Labels">Names under which several files are fetched together.</param>
public sealed record ContentFile(string Hash, long Size, IReadOnlyList<string>? Labels = null);

/// <summary>All files of one version of the content, by their path below the content folder.</summary>
public sealed class ContentCatalog
{
    private static readonly JsonSerializerOptions Format = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
    };

    public required IReadOnlyDictionary<string, ContentFile> Files { get; init; }

    /// <exception cref="InvalidDataException">The text is no catalog.</exception>
    public static ContentCatalog Parse(string json)
    {
        try
        {
            var catalog = JsonSerializer.Deserialize<ContentCatalog>(json, Format) ?? throw new InvalidDataException("The catalog is empty.");
            // Hashes become file names: nothing else may get through.
            foreach (var (path, file) in catalog.Files)
                if (file.Hash is not { Length: 64 } hash || !hash.All(char.IsAsciiHexDigitLower) || file.Size < 0)
                    throw new InvalidDataException($"The catalog's entry \"{path}\" has no valid hash and size.");
            return catalog;
        }
        catch (JsonException e)
        {
            throw new InvalidDataException($"The catalog cannot be read: {e.Message}", e);
        }
    }

    /// <summary>Describes a folder with content. Each file gets the name of its uppermost folder as a label.</summary>
    /// <param name="withHashes">False for files that nobody will download: reading them all takes a while.</param>
    public static ContentCatalog Of(string folder, bool withHashes = true) => new()
    {
        Files = Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).ToDictionary(
            file => Path.GetRelativePath(folder, file).Replace('\\', '/'),
            file => new ContentFile(withHashes ? HashOf(file) : "", new FileInfo(file).Length, [Path.GetRelativePath(folder, file).Split('/', '\\')[0]])),
    };

    public string ToJson() => JsonSerializer.Serialize(this, Format);

    internal static string HashOf(string file)
    {
        using var stream = File.OpenRead(file);
        return Convert.ToHexStringLower(SHA256.HashData(stream));
    }
}
