namespace Engine;

public enum AssetStatus { Loading, Succeeded, Failed }

/// <summary>A load that was asked for. Failures are told here and never thrown at the caller.</summary>
public abstract class AssetHandle(string key)
{
    private readonly TaskCompletionSource completion = new();

    public string Key { get; } = key;

    public AssetStatus Status { get; private set; }

    public Exception? Error { get; private set; }

    public bool IsDone => Status != AssetStatus.Loading;

    /// <summary>Ends when the load has ended, well or not.</summary>
    public Task Completion => completion.Task;

    /// <summary>How often it was loaded and not released again.</summary>
    internal int Users { get; set; }

    internal bool IsReleased { get; set; }

    /// <summary>Returns what a load that nobody shares is made of. Null for a single asset.</summary>
    internal Action? GiveBack { get; set; }

    internal abstract Type Type { get; }

    internal abstract object? Asset { get; }

    internal abstract void DisposeResult();

    protected void End(AssetStatus status, Exception? error)
    {
        Status = status;
        Error = error;
        completion.TrySetResult();
    }
}

public sealed class AssetHandle<T>(string key) : AssetHandle(key) where T : class
{
    /// <summary>Null until the load has succeeded.</summary>
    public T? Result { get; private set; }

    /// <summary>Waits for the asset; throws the load's own error.</summary>
    public async Task<T> GetAsync()
    {
        await Completion;
        return Get();
    }

    /// <summary>The asset of a load that has ended; throws the load's own error.</summary>
    internal T Get() => Result ?? throw new InvalidOperationException($"Asset \"{Key}\" did not load: {Error?.Message}", Error);

    internal void Succeed(T result)
    {
        Result = result;
        End(AssetStatus.Succeeded, null);
    }

    internal override Type Type => typeof(T);

    internal override object? Asset => Result;

    internal override void DisposeResult() => (Result as IDisposable)?.Dispose();

    internal void Fail(Exception error) => End(AssetStatus.Failed, error);
}
