using Foundation.Core;
using Rules.Configuration;

namespace Foundation.Config;

/// <summary>Reads the files of the tables out of the content in force. The content belongs to the main thread: other threads wait for it.</summary>
public sealed class AssetCatalogReader : IFileReader
{
    public AssetCatalogReader(string baseFolder) => BasePath = baseFolder;

    /// <summary>Where the content holds the files; the last reader made decides.</summary>
    public static string BasePath { get; set; } = "";

    public static string KeyOf(string fileName) => BasePath.Length == 0 ? fileName : $"{BasePath}/{fileName}";

    /// <summary>On the main thread what cannot be read is empty.</summary>
    public string ReadFileAsText(string fileName)
    {
        if (!EngineThreadDispatcher.IsMainThread) return ReadFileAsTextAsync(fileName).GetAwaiter().GetResult();
        if (GetResourceLocationForMainThread(KeyOf(fileName)) is not { } location) return "";
        var handle = ZoAssetCatalog.LoadAssetAsync<string>(location);
        ZoAssetCatalog.Release(handle);
        return handle.Result ?? "";
    }

    /// <summary>The first file behind a key or label; null when there is none.</summary>
    public static string? GetResourceLocationForMainThread(string key) => ZoAssetCatalog.GetResourceLocations(key)?[0];

    public bool FileExists(string fileName)
    {
        var exists = false;
        EngineThreadDispatcher.InvokeAndWait(() => exists = ZoAssetCatalog.KeyExists(KeyOf(fileName)));
        return exists;
    }

    /// <summary>Complete when it returns, if the main thread asks.</summary>
    public Task<string> ReadFileAsTextAsync(string fileName)
    {
        var promise = new TaskCompletionSource<string>(TaskCreationOptions.RunContinuationsAsynchronously);
        EngineThreadDispatcher.Invoke(() => Read(KeyOf(fileName), promise), runImmediately: true);
        return promise.Task;
    }

    public bool CanLoadSynchronously<T>() =>
        TableRuntimeInfo.GetTableRuntimeFromType(typeof(T)) is { } info && ZoAssetCatalog.KeyExists(info.Schema.FileName);

    private static void Read(string key, TaskCompletionSource<string> promise)
    {
        try
        {
            // Texts are read at once.
            var handle = ZoAssetCatalog.LoadAssetAsync<string>(key);
            if (handle.Error is { } error) promise.SetException(error);
            else promise.SetResult(handle.Result ?? "");
            ZoAssetCatalog.Release(handle);
        }
        catch (Exception e)
        {
            promise.TrySetException(e);
        }
    }
}
