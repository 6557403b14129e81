using Engine;
using Game.Analytics;

namespace Game.App;

/// <summary>
/// Failures of tasks that nobody awaits reach the log and the crash reporter, from the main thread. Thrown again on a pool or
/// finalizer thread they would end the program.
/// </summary>
public static class UnobservedFailures
{
    private static bool watching;

    public static void Watch()
    {
        if (watching) return;
        watching = true;
        Engine.TaskExtensions.Unobserved += Report;
        TaskScheduler.UnobservedTaskException += (_, e) =>
        {
            e.SetObserved();
            if (GameLoop.IsRunning) GameLoop.Current.MainThread.Post(_ => LogAndReport(e.Exception), null);
        };
    }

    private static void LogAndReport(Exception failure)
    {
        Log.Exception(failure, "unobserved task");
        Report(failure);
    }

    private static void Report(Exception failure) => CrashReports.Reporter.LogException(failure);
}
