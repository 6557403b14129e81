using Engine;

namespace Foundation.Core;

/// <summary>Published when something could not be kept. It is going to be tried again.</summary>
public sealed record SavingFailed;

/// <summary>Writes changes behind the callers' backs.</summary>
public partial class LocalPersistenceService
{
    private static readonly TimeSpan QuitPatience = TimeSpan.FromSeconds(3);

    // Never taken by those who read or set a value: a disk may hang for seconds.
    private readonly Lock writing = new();

    private readonly OrderedDictionary<string, Dictionary<string, byte[]>?> pendingChanges = [];
    private readonly HashSet<string> failedWrites = [];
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
        TrySyncPendingChanges(TimeSpan.Zero);
    }

    private void ApplicationEvent(bool state) => TrySyncPendingChanges(TimeSpan.Zero);

    // The last flush must have ended before the process does.
    private void OnAppQuit()
    {
        QueueFailedWrites();
        TrySyncPendingChanges(TimeSpan.Zero).Wait(QuitPatience);
    }

    private void UpdatePendingChanges(string path, Dictionary<string, byte[]>? contents)
    {
        var first = pendingChanges.Count == 0 && !bulkSave;
        pendingChanges[path] = contents;
        if (contents is not null) usedDomains.Add(path);
        if (first) TrySyncPendingChanges(SyncPeriod);
    }

    private Task TrySyncPendingChanges(TimeSpan delay) => Task.Run(async () =>
    {
        if (delay > TimeSpan.Zero) await Task.Delay(delay, TimeProvider.System);
        SyncPendingChanges();
    });

    /// <summary>Returns when everything is on the disk, what others are writing included: two states of one domain reach it in their order.</summary>
    private void SyncPendingChanges()
    {
        lock (writing)
            while (WriteNextDomain()) { }
    }

    /// <summary>False when nothing is left to write.</summary>
    private bool WriteNextDomain()
    {
        string path;
        byte[]? bytes;
        lock (dataLock)
        {
            if (bulkSave || pendingChanges.Count == 0) return false;
            (path, var contents) = pendingChanges.GetAt(0);
            bytes = SaveFiles.Encode(contents, path);
            pendingChanges.RemoveAt(0);
        }
        try
        {
            SaveFiles.WriteDomain(path, bytes);
        }
        catch (Exception e)
        {
            RetryLater(path, e);
        }
        return true;
    }

    private void RetryLater(string path, Exception failure)
    {
        Log.Error($"Saving \"{path}\" failed and will be tried again: {failure.Message}");
        bool isFirst;
        lock (dataLock)
        {
            isFirst = failedWrites.Count == 0;
            failedWrites.Add(path);
        }
        GlobalEventDispatcher.Publish(new SavingFailed());
        // One retry takes all of them along. With one for each, they would multiply.
        if (!isFirst) return;
        Task.Delay(RetryPeriod, TimeProvider.System).ContinueWith(_ =>
        {
            QueueFailedWrites();
            SyncPendingChanges();
        }, TaskScheduler.Default);
    }

    private void QueueFailedWrites()
    {
        lock (dataLock)
        {
            foreach (var path in failedWrites) pendingChanges[path] = cachedDomains.GetValueOrDefault(path);
            failedWrites.Clear();
        }
    }
}
