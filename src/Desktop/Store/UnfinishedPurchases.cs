/*
 * Keeps purchases in a list and mirrors it in a JSON file, so that they outlast a restart. The
 * file is read once, at construction, and written whole after each change. StoreStandIn adds a
 * purchase when it is sold, delivers the list again on request, and removes an entry when its
 * transaction is finished.
 */
using System.Text.Json;
using Engine;
using Foundation.Economy;

namespace Desktop.Store;

/// <summary>What has been bought and not yet handed over. The store delivers it again at each start.</summary>
internal sealed class UnfinishedPurchases(string file)
{
    private readonly List<PluginTransaction> purchases = Load(file);

    /// <summary>
    /// A copy, so purchases may be added or removed while a caller still goes through it.
    /// </summary>
    public IReadOnlyList<PluginTransaction> All => [.. purchases];

    public void Add(PluginTransaction purchase)
    {
        purchases.Add(purchase);
        Save();
    }

    /// <summary>
    /// Null when the token isn't there, so finishing a purchase that was delivered twice is
    /// reported just once.
    /// </summary>
    public PluginTransaction? Remove(string token)
    {
        if (purchases.Find(purchase => purchase.Token == token) is not { } found) return null;
        purchases.Remove(found);
        Save();
        return found;
    }

    private static List<PluginTransaction> Load(string file)
    {
        try
        {
            return File.Exists(file) ? JsonSerializer.Deserialize<List<PluginTransaction>>(File.ReadAllBytes(file)) ?? [] : [];
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, $"the store's purchases in {Path.GetFileName(file)}");
            // An unreadable file counts as an empty list, and the next change writes over it.
            return [];
        }
    }

    /// <summary>What cannot be written is still handed over in this run.</summary>
    private void Save()
    {
        try
        {
            SafeFile.WriteAllBytes(file, JsonSerializer.SerializeToUtf8Bytes(purchases));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, "keeping the store's purchases");
        }
    }
}
