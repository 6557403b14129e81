/*
 * Collects custom keys and recent log lines in memory and, when an exception arrives, writes them
 * with its text into a file of its own. Initialize connects LogException to the engine's log and
 * to unhandled exceptions, and callers may also report directly. One lock guards the keys, the
 * lines, the set of known failures and the writing.
 */
using Engine;

namespace Foundation.Analytics;

/// <summary>Writes each failure into a file of the data folder, with the custom keys of that moment and the last lines before it.</summary>
public sealed class FileCrashReporter : ICrashReporter
{
    private const int ReportsKept = 20, MostReports = 200, LinesKept = 30;

    private readonly Lock gate = new();
    private readonly SortedDictionary<string, string> keys = [];
    private readonly Queue<string> lines = [];

    // What fails in every frame is written once.
    private readonly HashSet<string> reported = [];
    private bool isInitialized;

    private static string Folder => Path.Combine(Engine.App.DataFolder, "crashes");

    public Task<int> CheckAndFixDependenciesAsync() => Task.FromResult(0);

    public void Initialize()
    {
        if (isInitialized) return;
        isInitialized = true;
        Log.ExceptionReported += LogException;
        AppDomain.CurrentDomain.UnhandledException += (_, e) => LogException((Exception)e.ExceptionObject);
    }

    public void SetCustomKey(string key, string value)
    {
        lock (gate) keys[key] = value;
    }

    public void LogLine(string line)
    {
        Log.Warning(line);
        lock (gate)
        {
            lines.Enqueue(line);
            // The 31st line pushes out the first, so a report shows the latest 30.
            if (lines.Count > LinesKept) lines.Dequeue();
        }
    }

    public void LogException(Exception exception)
    {
        var text = exception.ToString();
        lock (gate)
        {
            // The whole text, stack trace included, decides what counts as the same failure. After
            // 200 different ones nothing more is written until the program restarts.
            if (reported.Count == MostReports || !reported.Add(text)) return;
            try
            {
                var report = keys.Select(k => $"{k.Key}: {k.Value}").Prepend($"Version: {Engine.App.Version}").Append("").Concat(lines).Append(text);
                SafeFile.WriteAllText(Path.Combine(Folder, $"{TimeProvider.System.GetUtcNow():yyyyMMdd-HHmmss-fffffff}.txt"), string.Join('\n', report));
                // The names begin with the UTC time in fixed width, so sorting by name is sorting
                // by age, and all but the newest 20 are deleted.
                foreach (var old in Directory.GetFiles(Folder).Order().SkipLast(ReportsKept)) File.Delete(old);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Error($"The crash report could not be written: {e.Message}");
            }
        }
    }
}
