using System.Security.Cryptography;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace LocalServer.Accounts;

/// <summary>The accounts in one database file. What a call has returned from outlives the process.</summary>
public sealed class AccountStore : IDisposable
{
    private const int Corrupt = 11;

    private readonly SqliteConnection connection;
    private bool isInTransaction;

    /// <exception cref="SqliteException">The file is damaged, or no database.</exception>
    public AccountStore(string file)
    {
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            Open(file);
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    private void Open(string file)
    {
        connection.Open();
        // The quicker check overlooks damages that lose players; this one takes a third of a second for 100,000 of them.
        if (Read("PRAGMA integrity_check(1)") is not "ok") throw new SqliteException($"{file} is damaged.", Corrupt);
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        Execute("PRAGMA journal_mode = WAL");
        // What a player was told outlives a power cut, too. The disk takes a fraction of a millisecond for it.
        Execute("PRAGMA synchronous = FULL");
        Execute("CREATE TABLE IF NOT EXISTS accounts (id TEXT PRIMARY KEY, record TEXT NOT NULL) STRICT");
        Execute("CREATE TABLE IF NOT EXISTS tokens (account TEXT NOT NULL, realm TEXT NOT NULL, hash BLOB NOT NULL, PRIMARY KEY (account, realm)) STRICT");
        Execute("CREATE TABLE IF NOT EXISTS logins (realm TEXT NOT NULL, user TEXT NOT NULL, account TEXT NOT NULL, PRIMARY KEY (realm, user)) STRICT");
        Execute("CREATE TABLE IF NOT EXISTS purchases (token TEXT PRIMARY KEY, account TEXT NOT NULL) STRICT");
        Execute("CREATE TABLE IF NOT EXISTS deletions (account TEXT PRIMARY KEY, time INTEGER NOT NULL) STRICT");
    }

    public AccountRecord? Find(string id) =>
        Read("SELECT record FROM accounts WHERE id = $id", ("$id", id)) is string json ? JsonSerializer.Deserialize(json, AccountJson.Default.AccountRecord) : null;

    public void Save(AccountRecord record) => Execute(
        "INSERT INTO accounts VALUES ($id, $record) ON CONFLICT (id) DO UPDATE SET record = $record",
        ("$id", record.Id), ("$record", JsonSerializer.Serialize(record, AccountJson.Default.AccountRecord)));

    /// <summary>The account that a token of the realm belongs to; null for a wrong one.</summary>
    public AccountRecord? FindByToken(string realm, string token)
    {
        if (!AccountToken.TryRead(token, out var id, out var hash)) return null;
        var known = Read("SELECT hash FROM tokens WHERE account = $id AND realm = $realm", ("$id", id), ("$realm", realm)) as byte[];
        return known is not null && CryptographicOperations.FixedTimeEquals(known, hash) ? Find(id) : null;
    }

    /// <summary>Replaces the realm's former token.</summary>
    public string CreateToken(string realm, string accountId)
    {
        var (token, hash) = AccountToken.Create(accountId);
        Execute(
            "INSERT INTO tokens VALUES ($id, $realm, $hash) ON CONFLICT (account, realm) DO UPDATE SET hash = $hash",
            ("$id", accountId), ("$realm", realm), ("$hash", hash));
        return token;
    }

    /// <summary>The account that is linked to somebody's login at a social network.</summary>
    public AccountRecord? FindByLogin(string realm, string user) =>
        Read("SELECT account FROM logins WHERE realm = $realm AND user = $user", ("$realm", realm), ("$user", user)) is string id ? Find(id) : null;

    /// <summary>Whose login at a social network is linked to an account.</summary>
    public string? FindLogin(string realm, string accountId) =>
        Read("SELECT user FROM logins WHERE realm = $realm AND account = $id", ("$realm", realm), ("$id", accountId)) as string;

    /// <summary>A login leads to one account at a time.</summary>
    public void Link(string realm, string user, string accountId) => Execute(
        "INSERT INTO logins VALUES ($realm, $user, $id) ON CONFLICT (realm, user) DO UPDATE SET account = $id",
        ("$realm", realm), ("$user", user), ("$id", accountId));

    /// <summary>The account that a store purchase was granted to.</summary>
    public string? FindBuyer(string purchase) => Read("SELECT account FROM purchases WHERE token = $token", ("$token", purchase)) as string;

    public void AddPurchase(string purchase, string accountId) => Execute("INSERT INTO purchases VALUES ($token, $id)", ("$token", purchase), ("$id", accountId));

    /// <summary>When an account is to be deleted; null when nobody has asked for it.</summary>
    public DateTimeOffset? FindDeletion(string accountId) =>
        Read("SELECT time FROM deletions WHERE account = $id", ("$id", accountId)) is long time ? DateTimeOffset.FromUnixTimeSeconds(time) : null;

    public void ScheduleDeletion(string accountId, DateTimeOffset time) =>
        Execute("INSERT INTO deletions VALUES ($id, $time)", ("$id", accountId), ("$time", time.ToUnixTimeSeconds()));

    public void CancelDeletion(string accountId) => Execute("DELETE FROM deletions WHERE account = $id", ("$id", accountId));

    /// <summary>An account whose time is over; null when there is none left.</summary>
    public string? FindOverdue(DateTimeOffset now) =>
        Read("SELECT account FROM deletions WHERE time <= $now LIMIT 1", ("$now", now.ToUnixTimeSeconds())) as string;

    /// <summary>With its logins, tokens and purchases.</summary>
    public void Delete(string accountId) => InTransaction(() =>
    {
        Execute("DELETE FROM accounts WHERE id = $id", ("$id", accountId));
        Execute("DELETE FROM tokens WHERE account = $id", ("$id", accountId));
        Execute("DELETE FROM logins WHERE account = $id", ("$id", accountId));
        Execute("DELETE FROM purchases WHERE account = $id", ("$id", accountId));
        CancelDeletion(accountId);
        // The file itself knows it, so that a kill before the purge is made up for.
        Execute("PRAGMA user_version = 1");
    });

    /// <summary>What was deleted can still be read in the file.</summary>
    public bool IsPurgeDue => Read("PRAGMA user_version") is not 0L;

    /// <summary>Writes the file anew.</summary>
    public void Purge()
    {
        Execute("VACUUM");
        Execute("PRAGMA wal_checkpoint(TRUNCATE)");
        Execute("PRAGMA user_version = 0");
    }

    /// <summary>All of it is stored, or nothing. Within another transaction it belongs to that one.</summary>
    public void InTransaction(Action changes)
    {
        if (isInTransaction)
        {
            changes();
            return;
        }
        Execute("BEGIN IMMEDIATE");
        isInTransaction = true;
        try
        {
            changes();
            Execute("COMMIT");
        }
        catch
        {
            RollBack();
            throw;
        }
        finally
        {
            isInTransaction = false;
        }
    }

    private void RollBack()
    {
        try
        {
            Execute("ROLLBACK");
        }
        catch (SqliteException)
        {
            // A full disk has ended the transaction already. What has gone wrong first is thrown on.
        }
    }

    public void Dispose() => connection.Dispose();

    private void Execute(string command, params (string Name, object Value)[] values)
    {
        using var prepared = Prepare(command, values);
        prepared.ExecuteNonQuery();
    }

    private object? Read(string query, params (string Name, object Value)[] values)
    {
        using var prepared = Prepare(query, values);
        return prepared.ExecuteScalar();
    }

    private SqliteCommand Prepare(string text, (string Name, object Value)[] values)
    {
        var command = connection.CreateCommand();
        command.CommandText = text;
        foreach (var (name, value) in values) command.Parameters.AddWithValue(name, value);
        return command;
    }
}
