using LocalServer.Telemetry;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace LocalServer.Accounts;

/// <summary>Deletes the accounts whose time is over, with every trace of them.</summary>
internal sealed class Deletions(World world, string accounts, TelemetryService telemetry)
{
    private static readonly TimeSpan Period = TimeSpan.FromMinutes(1);

    public async Task RunAsync(CancellationToken ending)
    {
        DeleteOverdue();
        AccountFile.Copy(accounts);
        while (true)
        {
            await Task.Delay(Period, world.Clock, ending);
            // The copy would bring them back.
            if (DeleteOverdue()) AccountFile.Copy(accounts);
        }
    }

    private bool DeleteOverdue()
    {
        var deleted = new List<string>();
        lock (world.Gate)
        {
            while (world.Store.FindOverdue(world.Now) is { } accountId)
            {
                world.SendAway(accountId, Reason.UserInDeletion);
                world.Store.Delete(accountId);
                deleted.Add(accountId);
            }
            if (deleted.Count > 0) world.Store.Purge();
        }
        foreach (var accountId in deleted) telemetry.Forget(accountId);
        return deleted.Count > 0;
    }
}
