/*
 * Passes each save, load and delete to PersistenceService in user scope, so key, domain and
 * current user must all match for a saved value to be found again.
 */
using System.Diagnostics.CodeAnalysis;
using Foundation.Core;

namespace Foundation.Promotions;

/// <summary>Keeps what promotions remember of a player.</summary>
public static class StorageUtils
{
    /// <summary>
    /// Read anew at each call, so a change of user applies from the next one.
    /// </summary>
    private static string? UserId => PromoManager.PersistenceDelegate.UserId;

    public static void SaveToDisk<T>(T value, string key, string domain) => PersistenceService.Set(key, value, domain, PersistenceScope.User, UserId);

    /// <summary>What is damaged counts as absent.</summary>
    public static bool LoadFromDisk<T>(string key, string domain, [NotNullWhen(true)] out T? value) where T : class =>
        (value = PersistenceService.Get<T?>(key, domain, PersistenceScope.User, UserId)) is not null;

    public static void DeleteFromDisk(string key, string domain) => PersistenceService.Delete(key, domain, PersistenceScope.User, UserId);
}
