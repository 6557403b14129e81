/*
 * Sends events from the analytics client to a GameServer that keeps its files in a temporary
 * folder, and counts the packages that arrive there. The server is stopped and started again in
 * between, so events queued during its absence have to survive until the client's next start.
 */
using Desktop;
using Engine;
using Foundation.Analytics;
using LocalServer;

namespace EndToEnd.Tests;

/// <summary>The analytics client against the real server, over HTTPS.</summary>
public class TelemetryTests : IDisposable
{
    private readonly string formerFolder = App.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly GameLoop loop = new();

    public TelemetryTests() => App.DataFolder = Path.Combine(folder, "home");

    public void Dispose()
    {
        loop.Dispose();
        App.DataFolder = formerFolder;
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Read anew from the disk at each call and sorted by file name; empty as long as the server
    /// has not made the folder.
    /// </summary>
    private string[] Packages => Directory.Exists(Path.Combine(folder, "server/telemetry/events"))
        ? [.. Directory.GetFiles(Path.Combine(folder, "server/telemetry/events")).Order().Select(File.ReadAllText)]
        : [];

    private GameServer Start()
    {
        // Runs on the thread pool, so that its continuations do not need the thread that is
        // blocked here.
        var server = Task.Run(() => GameServer.StartAsync(new ServerSettings(Path.Combine(folder, "server"), loop.Assets.ContentFolder))).GetAwaiter().GetResult();
        LocalTelemetry.SendTo(server);
        return server;
    }

    private static void Stop(GameServer server) => Task.Run(() => server.DisposeAsync().AsTask()).GetAwaiter().GetResult();

    [Fact]
    public void EventsArriveOnceAlsoWhenTheServerWasAway()
    {
        var server = Start();
        var client = Oberran.Instance;
        client.Setup(EnvironmentsDefinition.GetEnvironmentProperties("production")!, "u1", "s1");
        client.Start();
        Assert.True(client.Queue("client_init", """{ "device": "x" }"""));
        Assert.True(loop.RunUntil(() => Packages.Length == 1, limit: 30, realTime: true));
        Assert.Contains("\"device\": \"x\"", Packages[0]);

        Stop(server);
        client.Queue("client_init", """{ "device": "y" }""");
        client.Queue("feature_click", "{}");
        client.Stop();
        Assert.Single(Packages);

        server = Start();
        client.Start();
        Assert.True(loop.RunUntil(() => Packages.Length > 1, limit: 30, realTime: true));
        client.Stop();
        Stop(server);
        var later = string.Concat(Packages.Skip(1));
        // Split gives one piece more than there are matches, so 2 means exactly once, over all
        // later packages together.
        Assert.Equal((2, 2), (later.Split("\"device\": \"y\"").Length, later.Split("feature_click").Length));
    }
}
