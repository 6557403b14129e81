/*
 * Runs the analytics client against an HTTP handler that records posted bodies and replies from a
 * script, then checks which events remain in the client's saved file. The client is a shared
 * instance with static settings, so the constructor points the data folder at a temporary
 * directory and Dispose puts the former one back. The last test uses the same folder to check
 * match counts that belong to a user.
 */
using System.Net;
using Engine;
using Game.Analytics;
using Game.Core;

namespace Game.Tests.Analytics;

public class OberranTests : IDisposable
{
    private sealed class Service(Queue<(HttpStatusCode Status, string Answer)> answers) : HttpMessageHandler
    {
        public readonly List<string> Bodies = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var body = await request.Content!.ReadAsStringAsync(cancellationToken);
            // A request may complete on another thread than the test, which takes the same lock
            // when it polls the count.
            lock (Bodies) Bodies.Add(body);
            // The last answer is peeked, not dequeued, so it repeats for all later requests. The
            // script needs at least one answer, since Peek throws on an empty queue.
            var (status, answer) = answers.Count > 1 ? answers.Dequeue() : answers.Peek();
            return new HttpResponseMessage(status) { Content = new StringContent(answer) };
        }
    }

    /// <summary>
    /// Field initializers run before the constructor body, so this still reads the folder that was
    /// set before the test.
    /// </summary>
    private readonly string formerFolder = Engine.App.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly GameLoop loop = new();
    private readonly IOberran client = Oberran.Instance;

    public OberranTests() => Engine.App.DataFolder = folder;

    public void Dispose()
    {
        // Stopping comes first, while the data folder is still the temporary one and exists.
        client.Stop();
        loop.Dispose();
        Engine.App.DataFolder = formerFolder;
        Directory.Delete(folder, true);
    }

    private Service Start(params (HttpStatusCode, string)[] answers)
    {
        var service = new Service(new Queue<(HttpStatusCode, string)>(answers));
        Oberran.Http = new HttpClient(service);
        Oberran.BaseDomain = ".analytics.localhost";
        client.Setup(new EnvironmentProperties("key", "secret"), "u1", "s1");
        client.Start();
        return service;
    }

    private static string Saved => File.ReadAllText(Path.Combine(Engine.App.DataFolder, "Oberran.data"));

    [Theory]
    [InlineData(HttpStatusCode.BadRequest, "no", false)]
    [InlineData(HttpStatusCode.ServiceUnavailable, "", true)]
    [InlineData(HttpStatusCode.OK, "<html>", false)]
    [InlineData(HttpStatusCode.OK, """{ "content": [ 7, { "type": "unheard_of" } ] }""", false)]
    public void WhateverTheServiceAnswersOnlyItsOwnFaultsKeepEvents(HttpStatusCode status, string answer, bool kept)
    {
        var service = Start((status, answer));
        client.Queue("client_init", """{"a":1}""");
        Assert.True(loop.RunUntil(() => { lock (service.Bodies) return service.Bodies.Count == 1; }, limit: 30, realTime: true));
        client.Stop();
        Assert.Equal(kept, Saved.Contains("client_init"));
    }

    [Fact]
    public void WhatIsNoObjectSpoilsNoPackage()
    {
        Start((HttpStatusCode.OK, "{}"));
        // None of these is an object, though two contain a brace and "7" is valid JSON. The
        // accepted " {}" below begins with a blank, so looking at the first character alone would
        // not do.
        foreach (var json in new[] { """["{"]""", "\"{\"", "", "7" }) Assert.False(client.Queue("odd", json));
        Assert.True(client.Queue("even", " {}"));
        client.Stop();
        Assert.Contains("even", Saved);
        Assert.DoesNotContain("odd", Saved);
    }

    [Fact]
    public void EachPlayerKeepsHisOwnCounts()
    {
        LocalPersistenceService.SetBasePath();
        UserService.UserData = new UserData { UserId = "ana" };
        var tracker = new MatchTracker();
        tracker.MatchEnd("tier_01");
        tracker.MatchEnd("tier_01");
        UserService.UserData = new UserData { UserId = "ben" };
        tracker.MatchEnd("tier_01");
        Assert.Equal(1, tracker.GetTotalMatches("tier_01"));
        UserService.UserData = new UserData { UserId = "ana" };
        // A new tracker still finds both of ana's matches, so the counts outlive the tracker that
        // made them, and ben's single match did not add to them.
        Assert.Equal(2, new MatchTracker().GetTotalMatches("tier_01"));
        UserService.UserData = null;
    }
}
