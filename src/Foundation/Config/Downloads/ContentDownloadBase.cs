namespace Foundation.Config;

/// <summary>Content that is fetched in the background after the start, and used when a screen needs it.</summary>
public abstract class ContentDownloadBase
{
    public abstract Task TriggerContentDownloadAsync();
    public abstract Task<bool> ApplyDownloadedContentAsync();
    public abstract Task CleanAsync();

    protected void Log(string message) => Engine.Log.Info($"[DLC | {GetType().Name}] : {message}");
}
