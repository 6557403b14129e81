using Engine;

namespace Foundation.StartUp;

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
        TaskScheduler.UnobservedTaskException += (_, e) =>
        {
            e.SetObserved();
            if (GameLoop.IsRunning) GameLoop.Current.MainThread.Post(_ => Log.Exception(e.Exception, "unobserved task"), null);
        };
    }
}
