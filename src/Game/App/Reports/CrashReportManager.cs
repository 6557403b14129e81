/*
 * Brings up the crash reporter when the component starts and drives the key logger from then on.
 * The start is asynchronous, so frames run before it ends; the logger's Update does nothing until
 * its own Initialize was called. Construct has to come before the first frame.
 */
using Engine;
using Foundation.Analytics;
using Foundation.Core;

namespace Game.App;

/// <summary>Starts the crash reporter and keeps its keys fresh.</summary>
public sealed class CrashReportManager : Component
{
    private CrashReportCustomKeysLogger crashReportCustomKeysLogger = null!;

    public void Construct(CrashReportCustomKeysLogger logger) => crashReportCustomKeysLogger = logger;

    protected override void OnStarted()
    {
        StartAsync().Forget();
        ZoDebugger.AddAction("ThrowException", "Crash reports", 0, () => throw new InvalidOperationException("Test exception please ignore"));
    }

    protected override void OnFrame() => crashReportCustomKeysLogger.Update();

    protected override void OnDeactivated() => crashReportCustomKeysLogger.OnDisable();

    private async Task StartAsync()
    {
        var status = await CrashReports.Reporter.CheckAndFixDependenciesAsync();
        if (status != 0)
        {
            Log.Error($"The crash reporter's dependencies could not be resolved: {status}");
            return;
        }
        // The reporter goes first, because the logger's handlers may write keys as soon as they
        // are subscribed. After a failed check neither is initialized.
        CrashReports.Reporter.Initialize();
        crashReportCustomKeysLogger.Initialize();
    }
}
