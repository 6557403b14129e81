using Microsoft.Data.Sqlite;

namespace LocalServer.Accounts;

/// <summary>Opens the accounts. Beside their file stands a copy of its last good state, which takes the place of a damaged one.</summary>
internal static class AccountFile
{
    private const int Corrupt = 11, NoDatabase = 26;

    public static AccountStore Open(string file)
    {
        // To the database an empty or missing file is a new one.
        if (new FileInfo(file) is not { Exists: true, Length: > 0 } && File.Exists(CopyOf(file))) TakeCopy(file, "is missing or empty");
        try
        {
            return new AccountStore(file);
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NoDatabase)
        {
            if (File.Exists(CopyOf(file)))
            {
                TakeCopy(file, "is damaged and was put aside");
                return Open(file);
            }
            PutAside(file);
            ServerLog.Write($"{file} is damaged and was put aside. There is no copy of it: all players begin anew.");
            return new AccountStore(file);
        }
    }

    /// <summary>Any thread may do it while the accounts are in use. What goes wrong leaves the former copy.</summary>
    public static void Copy(string file)
    {
        try
        {
            Write(file);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            ServerLog.Write($"{file} could not be copied: {e.Message}");
        }
    }

    private static void Write(string file)
    {
        var next = CopyOf(file) + ".new";
        // The database writes into an empty file that is there, and so leaves it private.
        PrivateFile.Create(next).Dispose();
        using (var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Mode = SqliteOpenMode.ReadOnly, Pooling = false }.ToString()))
        {
            connection.Open();
            using var command = connection.CreateCommand();
            command.CommandText = "VACUUM INTO $next";
            command.Parameters.AddWithValue("$next", next);
            command.ExecuteNonQuery();
        }
        File.Move(next, CopyOf(file), overwrite: true);
    }

    private static void TakeCopy(string file, string why)
    {
        PutAside(file);
        ServerLog.Write($"{file} {why}. Its copy of {File.GetLastWriteTime(CopyOf(file)):g} takes its place.");
        File.Move(CopyOf(file), file);
    }

    private static string CopyOf(string file) => file + ".copy";

    /// <summary>With the changes that had not reached the file itself: they would damage the next one.</summary>
    private static void PutAside(string file)
    {
        foreach (var part in (string[])["", "-wal", "-shm"])
            if (File.Exists(file + part)) File.Move(file + part, file + ".damaged" + part, overwrite: true);
    }
}
