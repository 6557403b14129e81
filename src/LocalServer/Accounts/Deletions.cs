using LocalServer.Telemetry;
using Microsoft.Data.Sqlite;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace LocalServer.Accounts;

/// <summary>Deletes the accounts whose time is over, with every trace of them, and keeps a copy of the others.</summary>
internal sealed class Deletions(World world, string accounts, TelemetryService telemetry)
{
    private static readonly TimeSpan Period = TimeSpan.FromMinutes(1), AgeOfCopy = TimeSpan.FromDays(1);

    public async Task RunAsync(CancellationToken ending)
    {
        DeleteOverdue();
        while (true)
        {
            var copied = world.Now;
            AccountFile.Copy(accounts);
            // The copy would bring back who has gone, and a server may run for months. After its clock was set back nobody knows how old the copy is.
            do await Task.Delay(Period, world.Clock, ending);
            while (!DeleteOverdue() && (world.Now - copied).Duration() < AgeOfCopy);
        }
    }

    /// <returns>Whether accounts have gone. Those for whom something is in the way wait for the next attempt.</returns>
    private bool DeleteOverdue()
    {
        try
        {
            lock (world.Gate)
            {
                while (world.Store.FindOverdue(world.Now) is { } accountId)
                {
                    world.SendAway(accountId, Reason.UserInDeletion);
                    // Not after the account: nobody would know any more whose traces are left.
                    telemetry.Forget(accountId);
                    world.Store.Delete(accountId);
                }
                if (!world.Store.IsPurgeDue) return false;
                world.Store.Purge();
                return true;
            }
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            ServerLog.Write($"Accounts whose time is over could not be deleted: {e.Message}");
            return false;
        }
    }
}
