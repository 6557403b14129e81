using Engine;

namespace Game.Analytics;

/// <summary>Where crashes and caught failures are reported.</summary>
public interface ICrashReporter
{
    /// <summary>0: it can run.</summary>
    Task<int> CheckAndFixDependenciesAsync();
    void SetCustomKey(string key, string value);
    void LogException(Exception exception);
}

/// <summary>Writes each failure into a file of the data folder, with the custom keys of that moment.</summary>
public sealed class FileCrashReporter : ICrashReporter
{
    private const int ReportsKept = 20;

    private readonly Lock gate = new();
    private readonly SortedDictionary<string, string> keys = [];

    private static string Folder => Path.Combine(Engine.App.DataFolder, "crashes");

    public Task<int> CheckAndFixDependenciesAsync() => Task.FromResult(0);

    public void SetCustomKey(string key, string value)
    {
        lock (gate) keys[key] = value;
    }

    public void LogException(Exception exception)
    {
        lock (gate)
        {
            try
            {
                var lines = keys.Select(k => $"{k.Key}: {k.Value}").Prepend($"Version: {Engine.App.Version}").Append("").Append(exception.ToString());
                SafeFile.WriteAllText(Path.Combine(Folder, $"{Time.UtcNow:yyyyMMdd-HHmmss-fffffff}.txt"), string.Join('\n', lines));
                foreach (var old in Directory.GetFiles(Folder).Order().SkipLast(ReportsKept)) File.Delete(old);
            }
            catch (IOException e)
            {
                Log.Error($"The crash report could not be written: {e.Message}");
            }
        }
    }
}

/// <summary>The reporter for everybody.</summary>
public static class CrashReports
{
    public static ICrashReporter Reporter { get; set; } = new FileCrashReporter();
}
