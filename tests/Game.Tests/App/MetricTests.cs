/*
 * Sends metrics through the reporters to a fake HTTP service and compares what arrives with the
 * expected text. Two tests compare whole JSON bodies; the others publish events or break sessions
 * and compare the samples that the service has collected. The reporter's HTTP client is static, so
 * the constructor replaces it and Dispose restores it. Sending goes on beside the game loop, so
 * the tests run the loop in real time until enough has arrived.
 */
using System.Net;
using Dravik.UserProto;
using Engine;
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Net;
using Game.App;
using Game.Session;

namespace Game.Tests.App;

public class MetricTests : IDisposable
{
    private sealed class Metrics : DatadogManager
    {
        public static (string Endpoint, string AppId) Settings { get; set; }

        /// <summary>
        /// AddComponent passes no constructor arguments, so the values come from the static
        /// property, which a test must set before it adds the component.
        /// </summary>
        public Metrics() => (Endpoint, AppId) = Settings;
    }

    private readonly HttpClient formerHttp = Reporter.Http;
    private readonly FakeService service = new((HttpStatusCode.OK, ""));
    private readonly GameLoop loop = new();

    public MetricTests() => Reporter.Http = new HttpClient(service);

    public void Dispose()
    {
        loop.Dispose();
        Reporter.Http = formerHttp;
    }

    private string[] WaitForSamples(int count)
    {
        // Waits for at least this many requests but returns the whole list of samples, so a
        // surplus one shows up in the caller's comparison.
        Assert.True(loop.RunUntil(() => service.Bodies.Length >= count, limit: 20, realTime: true));
        return service.Samples;
    }

    [Fact]
    public void ASampleHasTheFormOfTheEndpoint()
    {
        // The leading zero is there on purpose: 01.2.3 is sent as 1.2.3, and its three numbers
        // become the tags major, minor and patch.
        var reporter = new Reporter("https://metrics.localhost/client_metrics", "game", "01.2.3", "Testing", "linux");
        // A histogram is sent with the type "sample", and a tag without a value stays in as null.
        // In the next call the list of tags itself is null, and the field is left out.
        Assert.True(loop.Run(reporter.SendEvent(MetricType.Histogram, "time", 7, [new DataDogTag("state", null)], 0.5f), realTime: true));
        Assert.True(loop.Run(reporter.SendEvent(MetricType.Counter, "count", 1, null, 1), realTime: true));
        // A raw string drops its indentation and last line break, so header and events join into
        // one line that can be compared exactly.
        const string Header = """
            {"global":{"appId":"game","environment":"Testing","platform":"linux","appVersion":"1.2.3","extraTags":[{"tagName":"major","tagVal":"1"},{"tagName":"minor","tagVal":"2"},{"tagName":"patch","tagVal":"3"}]},
            """;
        Assert.Equal(
        [
            Header + """
            "events":[{"name":"game.time","type":"sample","instances":[{"value":7,"tags":[{"tagName":"state","tagVal":null}],"sample_rate":0.5}]}]}
            """,
            Header + """
            "events":[{"name":"game.count","type":"counter","instances":[{"value":1,"sample_rate":1}]}]}
            """,
        ], service.Bodies);
    }

    [Fact]
    public void TheClientsOwnSamplesHaveAFormOfTheirOwn()
    {
        // This class has a static client of its own, which Dispose does not restore, so the test
        // saves it and puts it back itself.
        var formerHttp = OberranDatadog.Http;
        OberranDatadog.Http = Reporter.Http;
        var metrics = new OberranDatadog(new OberranDatadog.Configuration("own", "https://m", "6.3.2", "production", "linux", [OberranDatadog.Tag("major", "6")]));
        // The value is cut when sent: of these 150 characters 99 arrive, which the expected text
        // fills in for its @ sign.
        var tag = OberranDatadog.Tag("result", new string('x', 150));
        loop.Run(metrics.SendEventAsync("deviceid", MetricType.Counter, [tag], SampleRate.HundredPercent, 3), realTime: true);
        OberranDatadog.Http = formerHttp;
        // The text must match exactly, including the order of fields. Here tagVal comes before
        // tagName, and no sample rate is written at a hundred percent.
        Assert.Equal("""
            {"global":{"appId":"own","appVersion":"6.3.2","environment":"production","platform":"linux","extraTags":[{"tagVal":"6","tagName":"major"}]},"events":[{"name":"own.deviceid","type":"counter","instances":[{"value":3,"tags":[{"tagVal":"@","tagName":"result"}]}]}]}
            """.Replace("@", new string('x', 99), StringComparison.Ordinal), service.Bodies.Single());
    }

    /// <summary>
    /// The second row has an endpoint without scheme and host, the third an app id of two letters.
    /// Either one keeps all samples from being sent.
    /// </summary>
    [Theory]
    [InlineData("https://metrics.localhost/client_metrics", "game", 3)]
    [InlineData("/client_metrics", "game", 0)]
    [InlineData("https://metrics.localhost/client_metrics", "ga", 0)]
    public void ContentUpdatesAndLoginsAreMeasuredWhenTheSettingsAreValid(string endpoint, string appId, int samples)
    {
        Metrics.Settings = (endpoint, appId);
        var manager = new SceneObject("Metrics").AddComponent<Metrics>();
        // This one event gives two samples, a count and a time. Seconds are sent as whole
        // milliseconds: 0.0625 is 62.5 and arrives as 62, and the login's 0.8 arrives as 800.
        GlobalEventDispatcher.Publish(new ConfigurationUpdateEvent(0.0625f, 1, 2, 3, 4));
        GlobalEventDispatcher.Publish(new LoginUpdateEvent("guest", false, 0.8f));
        manager.Owner.Destroy();
        loop.Step();
        // Published after the component is destroyed, this login must not be measured; a fourth
        // sample with a good result would break the comparison.
        GlobalEventDispatcher.Publish(new LoginUpdateEvent("guest", true, 0.8f));
        string[] expected =
        [
            "game.config_download 1 type=client previous_version=1 next_version=2 resource_type=na operation=applied",
            "game.config_download_time 62 type=client previous_version=1 next_version=2 resource_type=na files_downloaded=3 size=4",
            "game.login 800 realm=guest result=nok",
        ];
        Assert.Equal(expected.Take(samples), WaitForSamples(samples));
    }

    [Fact]
    public void EachLossIsMeasuredUntilTheNextSession()
    {
        var channel = new FakeChannel { OnSent = null };
        var comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(null));
        var network = new GameNetworkManager(comm, new ZelmoraBrevaneDeserializer());
        var listener = new DatadogSessionListener(new Reporter("https://m", "game", "1.2.3", "Testing", "linux"), network);

        // The first attempt is refused, which counts as a loss with its reason. The second gets a
        // session, which ends the time measured for reconnecting.
        channel.OnSent = _ => channel.Answer(new FromServer { ConnectionError = new() { Reason = ConnectionError.Types.Reason.Unauthorized } });
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
        channel.OnSent = _ => channel.Answer(new FromServer { CreateSessionResponse = new() });
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
        // After this the listener must stay silent, so the break and the new session that follow
        // add no samples to the two expected.
        listener.StopListening();
        channel.Break();
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
        comm.Dispose();

        var samples = WaitForSamples(2);
        Assert.Equal("game.disconnect 1 realm=guest reason=Unauthorized", samples[0]);
        // The measured time differs from run to run, so the name alone is compared. Assert.Single
        // also makes sure that nothing follows it.
        Assert.StartsWith("game.reconnect_time ", Assert.Single(samples[1..]), StringComparison.Ordinal);
    }
}
