/*
 * Starts a whole game and checks its reports: those that reach the local server, read back from
 * its telemetry files, and a crash report written on the player's side. A second test replaces the
 * HTTP client of the reporting classes by one that misbehaves and expects the player in the menu
 * all the same. The default proxy is set once for the whole process, before either test runs.
 */
using System.Net;
using Engine;
using Foundation.Analytics;
using Foundation.Core;
using Game.App;

namespace EndToEnd.Tests;

/// <summary>What the player's server hears of a start.</summary>
public sealed class StartReportTests : WholeGame
{
    // As on a machine whose system names a proxy that does not know this game's server.
    static StartReportTests() => HttpClient.DefaultProxy = new WebProxy("localhost", 9);

    /// <summary>
    /// The server's folder lies beside the data folder, hence the step upwards.
    /// </summary>
    private static string Telemetry => Path.Combine(App.DataFolder, "../server/telemetry");

    [Fact]
    public void TheServerHearsOfThePlayerAndOfEachStepToTheMenu()
    {
        SignIn();
        var player = UserService.UserData!.UserId!;
        // Fragments of raw JSON text. The quote that ends client_init keeps client_init_extended
        // from passing for it.
        string[] expected =
        [
            "BootstrapState", "ConfigurationLoadState", "LoginState", "ConnectingState", "MainMenuState", "tenplusone.login", "client_init\"", "client_init_extended",
            "\"ua_tracker\":[", "\"network\":\"organic\"", player,
        ];
        // Narrowed at each poll, so that a failing Assert.Empty lists exactly the texts that never
        // arrived.
        var missing = expected;
        Loop.RunUntil(() => (missing = [.. expected.Where(text => !Read().Contains(text, StringComparison.Ordinal))]).Length == 0, limit: 30, realTime: true);
        Assert.Empty(missing);
        Assert.True(((HeadlessHost)Loop.Host).IsScreenKeptOn);

        // The first session counts for the new player, not for nobody.
        Assert.Equal(1, PersistenceService.Get("stats_tracker_session_count", null, PersistenceScope.User, player, 0));
        Assert.Empty(Errors);

        CrashReports.Reporter.LogLine("A card has no view.");
        Log.Exception(new InvalidOperationException("Something went wrong in the menu."), "test");
        // Read without a loop step in between, so Log.Exception must have written the report
        // before it returned. Of several files the one whose name sorts last is taken.
        var report = File.ReadAllText(Directory.GetFiles(Path.Combine(App.DataFolder, "crashes")).Order().Last());
        foreach (var text in new[] { "Version: 1", "Current State: MainMenuState", "Was Connected to Internet: True", "no view", "wrong in the menu" })
            Assert.Contains(text, report, StringComparison.Ordinal);
    }

    /// <summary>Refuses, fails, talks nonsense or says nothing, in turn.</summary>
    private sealed class BadService : HttpMessageHandler
    {
        /// <summary>
        /// Counted atomically, since requests may overlap. The first gets 503, the second an
        /// unreadable 200, the third no answer until it is cancelled, the fourth 400, and then it
        /// starts over.
        /// </summary>
        private int requests;

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            switch (Interlocked.Increment(ref requests) % 4)
            {
                case 0:
                    return new HttpResponseMessage(HttpStatusCode.BadRequest);
                case 1:
                    return new HttpResponseMessage(HttpStatusCode.ServiceUnavailable);
                case 2:
                    return new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent("<html>\\u00") };
                default:
                    await Task.Delay(Timeout.Infinite, cancellationToken);
                    return new HttpResponseMessage(HttpStatusCode.OK);
            }
        }
    }

    [Fact]
    public void AServerThatMistreatsReportsChangesNothingForThePlayer()
    {
        // One client for all three, so they share the count, and it is in place before the start
        // sends its first report.
        Oberran.Http = Reporter.Http = OberranDatadog.Http = new HttpClient(new BadService());
        SignIn();
        OberranEventFactory.ReportMatchEndButtonEvent("back");
        Loop.RunUntil(() => false, limit: 6, realTime: true);
        Assert.Equal(typeof(MainMenuState), States.ActiveStateType);
        Assert.Empty(Errors);
    }

    private static string Read() => !Directory.Exists(Telemetry) ? "" : string.Concat(
        Directory.EnumerateFiles(Telemetry, "*.json*", SearchOption.AllDirectories).Select(file =>
        {
            // The server may still have the file open for writing, so the reader has to permit
            // that, or opening it could fail.
            using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            return reader.ReadToEnd();
        }));
}
