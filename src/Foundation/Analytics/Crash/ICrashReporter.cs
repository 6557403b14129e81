namespace Foundation.Analytics;

/// <summary>Where crashes and caught failures are reported.</summary>
public interface ICrashReporter
{
    /// <summary>0: it can run.</summary>
    Task<int> CheckAndFixDependenciesAsync();

    /// <summary>From now on it hears by itself of what fails. Later calls do nothing.</summary>
    void Initialize();

    void SetCustomKey(string key, string value);

    /// <summary>For what stops nobody: later reports show it, as part of the way there.</summary>
    void LogLine(string line);

    void LogException(Exception exception);
}

/// <summary>The reporter for everybody.</summary>
public static class CrashReports
{
    public static ICrashReporter Reporter { get; set; } = new FileCrashReporter();
}
