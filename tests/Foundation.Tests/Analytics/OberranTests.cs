/*
 * Drives the Oberran analytics client against a fake HTTP service and checks what it sends, what
 * it leaves in its data file and what it tells its callers; further tests cover stored server
 * properties, global parameters and match counts. The constructor points the engine at a temporary
 * data folder, and Start puts the fake service into the client's static fields before setting it
 * up and starting it. A test then queues events, runs the loop or stops the client, and reads the
 * request bodies or the file. Client, data folder and current user are shared static state, so a
 * test must leave them usable for the next.
 */
using System.Net;
using System.Text.Json.Nodes;
using Engine;
using Foundation.Analytics;
using Foundation.Core;

namespace Foundation.Tests.Analytics;

public class OberranTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so this still reads the folder that was
    /// set before the test replaced it.
    /// </summary>
    private readonly string formerFolder = Engine.App.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly GameLoop loop = new();
    private readonly IOberran client = Oberran.Instance;

    public OberranTests() => Engine.App.DataFolder = folder;

    /// <summary>
    /// The order matters: stopping the client writes its data file, so the temporary folder must
    /// still exist and be the data folder at that moment. It is deleted last.
    /// </summary>
    public void Dispose()
    {
        client.Stop();
        loop.Dispose();
        Engine.App.DataFolder = formerFolder;
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Http and BaseDomain are static and set before the client starts, so that its first request
    /// already goes to the fake service. The client belongs to user u1 and session s1 until a test
    /// calls Setup again.
    /// </summary>
    private FakeService Start(params (HttpStatusCode, string)[] answers)
    {
        var service = new FakeService(answers);
        Oberran.Http = new HttpClient(service);
        Oberran.BaseDomain = ".analytics.localhost";
        client.Setup(new EnvironmentProperties("key", "secret"), "u1", "s1");
        client.Start();
        return service;
    }

    /// <summary>
    /// Reads the file anew at each use and throws if there is none, so a test looks at it after
    /// Stop has written it.
    /// </summary>
    private static string Saved => File.ReadAllText(Path.Combine(Engine.App.DataFolder, "Oberran.data"));

    /// <summary>
    /// A refusal (400) drops the event, while a fault of the service (503) keeps it for later. A
    /// 200 counts as delivered even if its body is no JSON, has a cut-off escape or names an
    /// unknown type.
    /// </summary>
    [Theory]
    [InlineData(HttpStatusCode.BadRequest, "no", false)]
    [InlineData(HttpStatusCode.ServiceUnavailable, "", true)]
    [InlineData(HttpStatusCode.OK, "<html>", false)]
    [InlineData(HttpStatusCode.OK, """{ "content": "\u00" }""", false)]
    [InlineData(HttpStatusCode.OK, """{ "content": [ 7, { "type": "unheard_of" } ] }""", false)]
    public void WhateverTheServiceAnswersOnlyItsOwnFaultsKeepEvents(HttpStatusCode status, string answer, bool kept)
    {
        var service = Start((status, answer));
        client.Queue("client_init", """{"a":1}""");
        // Stopping before the request has reached the service would save the event as unsent,
        // whatever the answer was to be.
        Assert.True(loop.RunUntil(() => service.Bodies.Length == 1, limit: 30, realTime: true));
        client.Stop();
        Assert.Equal(kept, Saved.Contains("client_init"));
    }

    [Fact]
    public void WhatIsNeverAnsweredIsKeptWhenTheClientStops()
    {
        var service = Start((HttpStatusCode.OK, "{}"));
        service.IsSilent = true;
        client.Queue("client_init", """{"a":1}""");
        Assert.True(loop.RunUntil(() => service.Bodies.Length == 1, limit: 30, realTime: true));
        client.Stop();
        Assert.Contains("client_init", Saved);
        // The next run takes it over, and may end before it sends anything.
        client.Start();
        // Stopped at once, the client must write back what it took over from the file, or the
        // event would be lost between two runs.
        client.Stop();
        Assert.Contains("client_init", Saved);
    }

    [Fact]
    public void WhatHappensBeforeTheLoginIsReportedAsThePlayersOwn()
    {
        var service = Start((HttpStatusCode.OK, "{}"));
        // Puts the running client into the state before a login: a session s1 whose user is not
        // known yet.
        client.Setup(new EnvironmentProperties("key", "secret"), Oberran.PendingUserIdTag, "s1");
        TransmitResponseError? error = null;
        // A caller who waits for a response is told at once of the missing user id, yet the event
        // itself is not lost: it appears in the first package below.
        client.TransmitWithResponse("tutorial_funnel", """{"step":"a"}""", response => error = response.Error);
        client.Queue("client_init", "{ }");
        client.Setup(new EnvironmentProperties("key", "secret"), "u2", "s2");
        // Made in session s2, so it must not appear in the first package. That one carries the
        // events of s1 under user u2: the user id is filled in after the login, the session id
        // stays that of the event.
        client.Queue("feature_click", "{}");
        Assert.True(loop.RunUntil(() => service.Bodies.Length > 0, limit: 30, realTime: true));
        Assert.Equal(TransmitResponseError.FailedToTransmitPendingUserId, error);
        // What was made in another session goes by itself.
        Assert.Matches(
            """^{"global_parameters":{"timestamp":\d+,"user_id":"u2","session_id":"s1"},"events":{"client_init":\[{"timestamp":\d+,"event_age":\d+}],"tutorial_funnel":\[{"timestamp":\d+,"event_age":\d+,"step":"a"}]}}$""",
            service.Bodies[0]);
    }

    [Fact]
    public void WhoWatchesRequestsCanReadTheirAnswersWhenTheyAreOver()
    {
        Start((HttpStatusCode.OK, "{}"));
        var answer = "";
        // The handler runs on the main thread, here in loop.Step after the client has stopped, so
        // the content of the answer must still be readable by then.
        EventDispatcher.GlobalInstance.AddSubscriber(
            "NetworkRequestEnd", (_, arguments) => answer = new StreamReader(((HttpRequestResponse)arguments[0]!).ResponseMessage!.Content.ReadAsStream()).ReadToEnd(),
            this, ThreadPreference.MainThread);
        ((Oberran)client).ShouldPublishHttpRequestInfo = true;
        client.Queue("client_init", "{}");
        client.Stop();
        ((Oberran)client).ShouldPublishHttpRequestInfo = false;
        loop.Step();
        EventDispatcher.GlobalInstance.RemoveSubscriber(this);
        Assert.Equal("{}", answer);
    }

    [Fact]
    public void WhatIsNoObjectSpoilsNoPackage()
    {
        Start((HttpStatusCode.OK, "{}"));
        // Two of these contain a brace inside a string, so looking for one would not do: the
        // outermost value must be an object. Leading white space, as in the next call, is allowed.
        foreach (var json in new[] { """["{"]""", "\"{\"", "", "7" }) Assert.False(client.Queue("odd", json));
        Assert.True(client.Queue("even", " {}"));
        client.Stop();
        Assert.Contains("even", Saved);
        Assert.DoesNotContain("odd", Saved);
    }

    /// <summary>
    /// The cases are a text that breaks off, an invalid escape, and a sound array of bad entries: a
    /// number, an empty object and a time far beyond the range of a 64-bit integer.
    /// </summary>
    [Theory]
    [InlineData("half a fi")]
    [InlineData("""["\u00"]""")]
    [InlineData("""[7, {}, { "globalParametersJson": "{}", "type": "odd", "json": "[]", "timeCreated": 1e300 }]""")]
    public void DamagedFilesCostOnlyWhatTheyHold(string text)
    {
        Start((HttpStatusCode.OK, "{}"));
        client.Stop();
        // Written while the client is stopped, because its own Stop would overwrite Oberran.data.
        foreach (var file in new[] { "Oberran.data", "SCP.data" }) File.WriteAllText(Path.Combine(folder, file), text);
        client.Start();
        Assert.True(client.Started);
        Assert.True(client.Queue("even", "{}"));
        client.Stop();
        Assert.Single(JsonNode.Parse(Saved)!.AsArray());

        // SCP.data was damaged as well, so this shows that the store starts empty instead of
        // throwing and then replaces the file.
        var contents = new ServerContentPersistence(folder, client);
        contents.OnServerResponse(new ServerResponse("u1", [new UserProperty("offers", "b")], new HashSet<string>()));
        Assert.Equal("""{"u1":[{"type":"user_property","name":"offers","value":"b"}]}""", File.ReadAllText(Path.Combine(folder, "SCP.data")));
    }

    [Fact]
    public void AnAnswerToTheBeginOfASessionForgetsThePropertiesThatItDoesNotBring()
    {
        Start((HttpStatusCode.OK, "{}"));
        List<string> heard = [];
        EventDispatcher.GlobalInstance.AddSubscriber(
            "user_property", (_, arguments) => heard.Add(arguments[0] is UserProperty { Active: true } p ? $"{p.Name}={p.Value}" : "gone"), this, ThreadPreference.MainThread);
        var contents = new ServerContentPersistence(folder, client);
        // The first answer announces offers=a and pace=fast. The second names client_init and
        // lacks pace, so offers=b is followed by "gone" for pace. The third is for u2 while the
        // client was set up for u1, and nothing is heard of it.
        contents.OnServerResponse(new ServerResponse("u1", [new UserProperty("offers", "a"), new UserProperty("pace", "fast")], new HashSet<string>()));
        contents.OnServerResponse(new ServerResponse("u1", [new UserProperty("offers", "b")], new HashSet<string> { "client_init" }));
        contents.OnServerResponse(new ServerResponse("u2", [new UserProperty("offers", "c")], new HashSet<string>()));
        EventDispatcher.GlobalInstance.RemoveSubscriber(this);
        Assert.Equal(["offers=a", "pace=fast", "offers=b", "gone"], heard);
    }

    private sealed class Campaign : ICustomGlobalParameters
    {
        /// <summary>
        /// The user_id here collides with the one that GlobalParameters sets itself; in the
        /// serialized text the latter wins and the key appears once.
        /// </summary>
        public IReadOnlyDictionary<string, object?> ToDictionary() => new Dictionary<string, object?> { ["campaign"] = 7, ["user_id"] = "somebody" };
    }

    [Fact]
    public void WhatAGameAddsToEveryEventDoesNotSayWhoPlays() => Assert.Equal(
        """{"campaign":7,"user_id":"u1","session_id":"s1"}""", new GlobalParameters(new Campaign()) { UserId = "u1", SessionId = "s1" }.Serialize());

    [Fact]
    public void EachPlayerKeepsHisOwnCounts()
    {
        LocalPersistenceService.SetBasePath();
        // The same tracker serves both players, so it has to look up the current user at each
        // call. The new tracker at the end still finds 2 for ana, which shows that the counts do
        // not live in the instance.
        UserService.UserData = new UserData { UserId = "ana" };
        var tracker = new MatchTracker();
        tracker.MatchEnd("tier_01");
        tracker.MatchEnd("tier_01");
        UserService.UserData = new UserData { UserId = "ben" };
        tracker.MatchEnd("tier_01");
        Assert.Equal(1, tracker.GetTotalMatches("tier_01"));
        UserService.UserData = new UserData { UserId = "ana" };
        Assert.Equal(2, new MatchTracker().GetTotalMatches("tier_01"));
        UserService.UserData = null;
    }
}
