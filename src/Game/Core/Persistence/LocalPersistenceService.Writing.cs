/*
 * Collects changed domains in a queue and writes them one by one on a pool thread. The first
 * change to an empty queue starts a delayed sync, and later ones ride along; application events,
 * quitting and the end of a bulk save sync at once. dataLock guards the queue and the bulk flag,
 * while a separate hold on the disk lasts through each write.
 */
using Engine;

namespace Game.Core;

/// <summary>Writes changes behind the callers' backs.</summary>
public sealed partial class LocalPersistenceService
{
    private static readonly TimeSpan QuitPatience = TimeSpan.FromSeconds(3);

    /// <summary>
    /// One entry for each path: a repeated change replaces the contents but keeps its place in the
    /// queue.
    /// </summary>
    private readonly OrderedDictionary<string, Dictionary<string, byte[]>?> pendingChanges = [];
    private bool bulkSave;

    /// <summary>How long a first change waits for company.</summary>
    public TimeSpan SyncPeriod { get; set; } = TimeSpan.FromSeconds(1);

    /// <summary>How long a failed write waits.</summary>
    public TimeSpan RetryPeriod { get; set; } = TimeSpan.FromSeconds(60);

    public override void StartBulkSave()
    {
        lock (dataLock) bulkSave = true;
    }

    public override void StopBulkSave()
    {
        lock (dataLock) bulkSave = false;
        // Changes made during a bulk save start no sync of their own, so this one must pick them
        // up.
        TrySyncPendingChanges(TimeSpan.Zero);
    }

    private void ApplicationEvent(bool state) => TrySyncPendingChanges(TimeSpan.Zero);

    // The last flush must have ended before the process does.
    private void OnAppQuit() => TrySyncPendingChanges(TimeSpan.Zero).Wait(QuitPatience);

    /// <summary>
    /// Takes no lock itself, so the caller must hold dataLock.
    /// </summary>
    private void UpdatePendingChanges(string path, Dictionary<string, byte[]>? contents)
    {
        // Read before the entry is added: three changes within one SyncPeriod start one sync, not
        // three.
        var first = pendingChanges.Count == 0 && !bulkSave;
        pendingChanges[path] = contents;
        if (first) TrySyncPendingChanges(SyncPeriod);
    }

    /// <summary>
    /// Failures are caught and logged inside the task, so waiting for it at quit does not throw
    /// because of a failed write.
    /// </summary>
    private Task TrySyncPendingChanges(TimeSpan delay) => Task.Run(async () =>
    {
        try
        {
            if (delay > TimeSpan.Zero) await Task.Delay(delay);
            SyncPendingChanges();
        }
        catch (Exception e)
        {
            Log.Error($"Saving failed and will be tried again: {e.Message}");
        }
    });

    private void SyncPendingChanges()
    {
        while (true)
        {
            string path;
            byte[]? bytes;
            Lock.Scope disk;
            lock (dataLock)
            {
                if (bulkSave || pendingChanges.Count == 0) return;
                (path, var contents) = pendingChanges.GetAt(0);
                // Encoded under the lock, so that the slow write can go on without it.
                bytes = SaveFiles.Encode(contents, path);
                pendingChanges.RemoveAt(0);
                // Taken before the data is released: two states of one domain reach the disk in their order.
                disk = SaveFiles.Hold();
            }
            try
            {
                SaveFiles.WriteDomain(path, bytes);
            }
            catch
            {
                RetryLater(path);
                throw;
            }
            finally
            {
                disk.Dispose();
            }
        }
    }

    private void RetryLater(string path) => Task.Delay(RetryPeriod).ContinueWith(_ =>
    {
        // Queues what the cache holds now, not the contents that failed, which may be out of date
        // after the wait.
        lock (dataLock) pendingChanges[path] = cachedDomains.GetValueOrDefault(path);
        TrySyncPendingChanges(TimeSpan.Zero);
    }, TaskScheduler.Default);
}
