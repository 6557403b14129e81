/*
 * Posts telemetry to a local server and checks both the answers and the files that it leaves in
 * the test folder. Events need a known key and a checksum over the body, while metrics are posted
 * without either. The keys themselves must survive a restart and be replaced when their file is
 * damaged. Tests that change the settings or the key file restart the server afterwards, so that
 * it starts with the change.
 */
using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace LocalServer.Tests;

public class TelemetryTests
{
    [Fact]
    public async Task OnlySignedEventsAreKeptAndTheAnswerBringsTheUsersProperties()
    {
        await using var test = await TestServer.StartAsync();
        var (events, keys) = (Path.Combine(test.Folder, "telemetry", "events"), test.Server.TelemetryKeys["staging"]);
        const string Body = """{"global_parameters":{},"events":{"client_init":[{"a":1}]}}""";
        // One half is wrong at a time, so a server that checked just the key or just the checksum
        // would fail here.
        Assert.Equal(HttpStatusCode.Unauthorized, (await SendAsync(Body, keys.ApiKey, "wrong")).StatusCode);
        Assert.Equal(HttpStatusCode.Unauthorized, (await SendAsync(Body, "wrong", keys.HmacKey)).StatusCode);
        // The folder comes into being with the first event kept, so its absence shows that neither
        // refused request was written.
        Assert.False(Directory.Exists(events));

        Assert.Equal("""{"content":[]}""", await (await SendAsync(Body, keys.ApiKey, keys.HmacKey)).Content.ReadAsStringAsync());
        Assert.Equal(Body, File.ReadAllText(Directory.GetFiles(events).Single()));
        // Written while the server runs: the next answer must bring the property without a
        // restart.
        File.WriteAllText(Path.Combine(test.Folder, "telemetry", "user-properties.json"), """{"offers":"b"}""");
        var answer = await (await SendAsync(Body, keys.ApiKey, keys.HmacKey)).Content.ReadAsStringAsync();
        Assert.Equal("""{"content":[{"type":"user_property","name":"offers","value":"b"}]}""", answer);

        async Task<HttpResponseMessage> SendAsync(string body, string apiKey, string hmacKey)
        {
            using var http = new HttpClient();
            using var request = new HttpRequestMessage(HttpMethod.Post, test.Server.WebAddress) { Content = new StringContent(body) };
            request.Headers.Add("apikey", apiKey);
            // The checksum is the Base64 form of an HMAC-SHA1 over the body's UTF-8 bytes, which
            // are also the bytes that StringContent sends by default.
            request.Headers.Add("checksum", Convert.ToBase64String(HMACSHA1.HashData(Encoding.UTF8.GetBytes(hmacKey), Encoding.UTF8.GetBytes(body))));
            return await http.SendAsync(request);
        }
    }

    [Fact]
    public async Task KeysOutliveTheServerAndDamagedOnesAreMadeAnew()
    {
        await using var test = await TestServer.StartAsync();
        var keys = test.Server.TelemetryKeys;
        await test.RestartAsync();
        Assert.Equal(keys, test.Server.TelemetryKeys);

        // Damaged in two ways: one key is null and the other is missing. Both names must be there
        // again after the restart.
        File.WriteAllText(Path.Combine(test.Folder, "telemetry-keys.json"), """{"production":null}""");
        await test.RestartAsync();
        Assert.Equal(["production", "staging"], test.Server.TelemetryKeys.Keys.Order());
        Assert.DoesNotContain(keys["production"], test.Server.TelemetryKeys.Values);
    }

    [Fact]
    public async Task OnlySamplesThatAreObjectsAreKept()
    {
        await using var test = await TestServer.StartAsync();
        using var http = new HttpClient();
        async Task<HttpStatusCode> SendAsync(string sample) =>
            (await http.PostAsync(new Uri($"{test.Server.WebAddress}/client_metrics"), new StringContent(sample))).StatusCode;

        Assert.Equal(HttpStatusCode.OK, await SendAsync("""{"a":1}"""));
        Assert.Equal(HttpStatusCode.BadRequest, await SendAsync("[1]"));
        // The whole file is compared, so this also shows that the refused array left no line
        // behind.
        Assert.Equal("""{"a":1}""" + "\n", File.ReadAllText(Path.Combine(test.Folder, "telemetry", "metrics.jsonl")));
    }

    /// <summary>Each game reports to the server inside itself.</summary>
    [Fact]
    public async Task AServerForOthersTakesNoReports()
    {
        await using var test = await TestServer.StartAsync();
        test.Settings = test.Settings with { Address = IPAddress.Any };
        await test.RestartAsync();
        using var http = new HttpClient();
        // The empty path is where events go, the other one takes metrics. Listening on any address
        // includes loopback, so the port is kept and the host replaced.
        foreach (var address in (string[])["", "/client_metrics"])
            Assert.False((await http.PostAsync(new Uri($"http://127.0.0.1:{new Uri(test.Server.WebAddress).Port}{address}"), new StringContent("{}"))).IsSuccessStatusCode);
        Assert.False(Directory.Exists(Path.Combine(test.Folder, "telemetry")));
    }
}
