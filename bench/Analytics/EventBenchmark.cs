/*
 * Times how long reporting an analytics event takes, and how long the client needs to stop and
 * start again with 10,000 events queued. The client is a shared instance, so its folder and log
 * setting are in place before Setup and Start. It is stopped before its folder is deleted.
 */
using Engine;
using Foundation.Analytics;

namespace Bench.Analytics;

/// <summary>What reporting costs the frame in which it happens.</summary>
internal sealed class EventBenchmark : IBenchmark
{
    public void Run(Measure measure)
    {
        using var loop = new GameLoop();
        var folder = Directory.CreateTempSubdirectory().FullName;
        App.DataFolder = folder;
        var client = Oberran.Instance;
        client.Logger.LogInfo = false;
        // Nobody is known yet: events wait, nothing is sent.
        client.Setup(new EnvironmentProperties("key", "secret"), "PendingOberranUserId", "session");
        client.Start();
        measure.Alone("analytics: report one event", () => OberranEventFactory.ReportImpressionEvent("family", "sub", "ref", "menu"), timesPerRound: 100);
        measure.Alone("analytics: store a queue of 10,000 events", () =>
        {
            for (var i = 0; i < 10_000; i++) client.Queue("event", """{"value":1}""");
            client.Stop();
            // Deleted between Stop and Start, so that a stored queue does not carry over into the
            // next round.
            File.Delete(Path.Combine(folder, "Oberran.data"));
            client.Start();
        }, timesPerRound: 1);
        client.Stop();
        Directory.Delete(folder, true);
    }
}
