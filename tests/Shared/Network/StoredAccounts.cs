using LocalServer.Accounts;

namespace Shared;

/// <summary>What a server knows of its players, for tests that change it behind its back.</summary>
public static class StoredAccounts
{
    /// <param name="serverFolder">The server's data.</param>
    /// <param name="player">His id.</param>
    /// <param name="change">What becomes of his record.</param>
    public static void Change(string serverFolder, string player, Action<AccountRecord> change)
    {
        using var accounts = new AccountStore(Path.Combine(serverFolder, "accounts.db"));
        var record = accounts.Find(player)!;
        change(record);
        accounts.Save(record);
    }
}
