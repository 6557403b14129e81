/*
 * Fetches a picture from a web address under limits of time, bytes and pixels. The overload with
 * isCacheable looks in the cache first, then calls the one that sets the deadline, which tries the
 * address as it stands or with endings added. All of these end in FetchSpriteOrNullAsync, which
 * checks the address, downloads and decodes. The cache is a dictionary for lookup and a queue for
 * age, and the two must hold the same keys.
 */
using Engine;

namespace Game.Accounts;

/// <summary>Downloads profile pictures and keeps the last ten. Whatever goes wrong gives null.</summary>
public static class ImageFetcher
{
    private const int CacheSize = 10;
    /// <summary>
    /// 4 MiB, or 4,194,304 bytes, for the body as downloaded.
    /// </summary>
    private const int MaximumBytes = 4 * 1024 * 1024;
    /// <summary>
    /// Applies to each edge: 2048 x 2048 passes, 2049 x 10 does not.
    /// </summary>
    private const int MaximumEdge = 2048;

    /// <summary>The login waits for the player's own picture.</summary>
    private const double LongestFetchInSeconds = 10;

    private static readonly Dictionary<string, Picture> CachedSprites = new(CacheSize);
    /// <summary>
    /// Keys in the order they were added, oldest first. A cache hit does not move a key back, so
    /// age counts and not use.
    /// </summary>
    private static readonly Queue<string> CachedSpritesKeys = new(CacheSize);

    /// <summary>Speaks to the picture store; the program may give it a certificate to trust.</summary>
    public static HttpClient Client { get; set; } = new();

    /// <param name="extensionAgnostic">The address has no ending: ".jpg" is tried, then ".png".</param>
    public static async Task<Picture?> FetchSpriteAsync(
        string? imageURL, bool extensionAgnostic, bool isCacheable, CancellationToken cancellation = default)
    {
        if (string.IsNullOrEmpty(imageURL)) return null;
        if (isCacheable && CachedSprites.TryGetValue(imageURL, out var cached)) return cached;
        var sprite = await FetchSpriteAsync(imageURL, extensionAgnostic, cancellation);
        // Failures are not cached, so the next request for the address tries again.
        if (isCacheable && sprite is not null) CacheSprite(imageURL, sprite);
        return sprite;
    }

    public static async Task<Picture?> FetchSpriteAsync(string imageURL, bool extensionAgnostic, CancellationToken cancellation = default)
    {
        // Linked, so the download stops when the caller cancels as well as when the deadline
        // passes.
        using var ended = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        var fetch = extensionAgnostic ? FetchSpriteOrNullExtensionAgnosticAsync(imageURL, ended.Token) : FetchSpriteOrNullAsync(imageURL, ended.Token);
        try
        {
            // Unscaled time keeps the limit at ten real seconds when the game runs slowed or
            // paused. With extensionAgnostic, both attempts share it.
            return await fetch.WithTimeout(LongestFetchInSeconds, TimeKind.Unscaled);
        }
        catch (TimeoutException)
        {
            Log.Info($"A profile picture did not come within {LongestFetchInSeconds} s.");
            return null;
        }
        finally
        {
            // After a timeout the download would otherwise run on unobserved; after a finished
            // fetch this changes nothing.
            ended.Cancel();
        }
    }

    /// <summary>
    /// The ".png" request is sent only when ".jpg" gave null, so a missing ".jpg" costs a second
    /// round trip.
    /// </summary>
    public static async Task<Picture?> FetchSpriteOrNullExtensionAgnosticAsync(string imageURL, CancellationToken cancellation = default) =>
        await FetchJPGTextureOrNullAsync(imageURL, cancellation) ?? await FetchPNGTextureOrNullAsync(imageURL, cancellation);

    public static Task<Picture?> FetchJPGTextureOrNullAsync(string imageURL, CancellationToken cancellation = default) =>
        FetchSpriteOrNullAsync(imageURL + ".jpg", cancellation);

    public static Task<Picture?> FetchPNGTextureOrNullAsync(string imageURL, CancellationToken cancellation = default) =>
        FetchSpriteOrNullAsync(imageURL + ".png", cancellation);

    // The address can come from another player's profile: only the web, and only pictures of a sensible size.
    public static async Task<Picture?> FetchSpriteOrNullAsync(string imageURL, CancellationToken cancellation = default)
    {
        // Relative addresses and other schemes, such as file, end here before any request is made.
        if (cancellation.IsCancellationRequested || !Uri.TryCreate(imageURL, UriKind.Absolute, out var address)
            || (address.Scheme != Uri.UriSchemeHttp && address.Scheme != Uri.UriSchemeHttps)) return null;
        try
        {
            // Returns once the headers are there. By default GetAsync would buffer the whole body
            // itself, before the byte limit below could apply.
            using var response = await Client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead, cancellation);
            if (!response.IsSuccessStatusCode) return null;
            // A body above the limit throws, and the catch turns that into null.
            await response.Content.LoadIntoBufferAsync(MaximumBytes, cancellation);
            // The pixels themselves are unpacked when the picture is first shown.
            var picture = Picture.Decode(await response.Content.ReadAsByteArrayAsync(cancellation), "profile picture");
            return picture is { Size: { X: <= MaximumEdge, Y: <= MaximumEdge } } && !cancellation.IsCancellationRequested ? picture : null;
        }
        catch (Exception e)
        {
            // Cancellation lands here too, so callers get null and no exception. The address is
            // logged only up to its path, without the query.
            Log.Info($"Picture {address.GetLeftPart(UriPartial.Path)}: {e.Message}");
            return null;
        }
    }

    public static void CacheSprite(string imageURL, Picture sprite)
    {
        // With ten pictures held, the eleventh pushes out the one added first.
        if (CachedSpritesKeys.Count == CacheSize) CachedSprites.Remove(CachedSpritesKeys.Dequeue());
        // An address already present keeps its picture and is not queued again; a doubled key
        // would break the match between queue and dictionary.
        if (CachedSprites.TryAdd(imageURL, sprite)) CachedSpritesKeys.Enqueue(imageURL);
    }

    public static void ClearCache()
    {
        CachedSprites.Clear();
        CachedSpritesKeys.Clear();
    }
}
