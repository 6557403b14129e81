/*
 * Deletes accounts over HTTP, then checks in the server's own folder what is left of them; also
 * checks that the accounts are copied each day. Each test starts a server through TestServer,
 * stops and restarts it, and shifts its time through test.Clock or a fake clock in the settings.
 * Open turns a session's GdprToken into an HTTP client, and AskAsync reduces an answer to its
 * status code. FilesWith searches the raw files for an account's id, which is how a test tells a
 * deleted account from one that is merely hidden.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Text;
using Dravik.UserProto;
using LocalServer.Accounts;
using Microsoft.Extensions.Time.Testing;

namespace LocalServer.Tests;

public class DeletionTests
{
    /// <summary>
    /// FilesWith compares names with this list before it reads a file, so these are not opened at
    /// all.
    /// </summary>
    private static readonly string[] LockedFiles = ["in-use"];

    [Fact]
    public async Task APlayerMayChangeHisMindUntilNothingIsLeftOfHim()
    {
        await using var test = await TestServer.StartAsync();
        using var player = await TestClient.LogInAsync(test.Server.Invitation);
        using var other = await TestClient.LogInAsync(test.Server.Invitation);
        var (account, token) = (player.Session.UserId, player.Session.NewAccountCredentials.UserStore.AuthToken);
        await player.AskAsync(new FromClient { LinkAccountRequest = new() { AccountCredentials = new() { Facebook = new() { AuthToken = "fake:ana" } } } });
        using var http = Open(test, player.Session.GdprToken);

        // The states in order: nothing asked for (204), nothing to withdraw (404), accepted (200),
        // already under way (409).
        Assert.Equal(HttpStatusCode.NoContent, await AskAsync(http, HttpMethod.Get));
        Assert.Equal(HttpStatusCode.NotFound, await AskAsync(http, HttpMethod.Delete));
        Assert.Equal(HttpStatusCode.OK, await AskAsync(http, HttpMethod.Post));
        Assert.Equal(HttpStatusCode.Conflict, await AskAsync(http, HttpMethod.Post));
        // The body is a Unix time in seconds. Rounding to whole days absorbs the moments since the
        // request: 29.9999 still counts as 30.
        var deadline = DateTimeOffset.FromUnixTimeSeconds(long.Parse(await http.GetStringAsync("account/deletion")));
        Assert.Equal(30, Math.Round((deadline - DateTimeOffset.UtcNow).TotalDays));
        Assert.Equal(HttpStatusCode.NoContent, await AskAsync(http, HttpMethod.Delete));
        // The ticket holds the account's id in readable form. Putting another player's id there
        // must not be enough to delete his account.
        using (var forged = Open(test, player.Session.GdprToken.Replace(account, other.Session.UserId)))
            Assert.Equal(HttpStatusCode.Unauthorized, await AskAsync(forged, HttpMethod.Post));

        await AskAsync(http, HttpMethod.Post);
        // Both players leave a report, so that the end can show one id gone from the reports and
        // the other still there.
        await http.PostAsync("client_metrics", new StringContent($$"""{"user":"{{account}}"}"""));
        await http.PostAsync("client_metrics", new StringContent($$"""{"user":"{{other.Session.UserId}}"}"""));
        Assert.NotEmpty(FilesWith(test, account));

        // Whoever comes back too late is refused, even before his account goes.
        test.Clock.Ahead = TimeSpan.FromDays(31);
        using (var late = await TestClient.ConnectAsync(test.Server.Invitation))
        {
            var answer = await late.AskAsync(new FromClient { CreateSessionRequest = new() { AccountCredentials = new() { UserStore = new() { AuthToken = token } } } });
            Assert.Equal(ConnectionError.Types.Reason.UserInDeletion, answer.ConnectionError.Reason);
        }
        // Somebody looks at the reports just then: the account waits for the next attempt.
        using (new FileStream(Path.Combine(test.Folder, "telemetry", "metrics.jsonl"), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            await test.RestartAsync();
            await test.StopAsync();
        }
        await test.RestartAsync();
        // Ending the server waits for what it does on the side, and writes the last copy.
        await test.RestartAsync();
        Assert.Empty(FilesWith(test, account));
        Assert.NotEmpty(FilesWith(test, other.Session.UserId));
        // The old token no longer leads to an account, so logging in with it has to make one with
        // another id.
        using var anew = await TestClient.LogInAsync(test.Server.Invitation, token);
        Assert.NotEqual(account, anew.Session.UserId);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-30)]
    public async Task ACopyOfTheAccountsIsMadeEachDayWhateverTheClockDoes(int days)
    {
        await using var test = await TestServer.StartAsync();
        var time = new FakeTimeProvider(TimeProvider.System.GetUtcNow());
        test.Settings = test.Settings with { Clock = time };
        await test.StopAsync();
        var copy = Path.Combine(test.Folder, "accounts.db.copy");
        // No server runs here, so the copy that appears after the restart was made under the fake
        // clock.
        File.Delete(copy);
        await test.RestartAsync();
        while (!File.Exists(copy)) await Task.Delay(10);

        File.Delete(copy);
        // AdjustTime sets the clock without firing timers, as when somebody changes the system's
        // time; Advance below does move them.
        time.AdjustTime(time.GetUtcNow().AddDays(days));
        // At most 100 minutes of fake time and about 30 seconds of real time pass here. After a
        // jump of 30 days back, waiting for the old date would take far longer.
        for (var i = 0; i < 600 && !File.Exists(copy); i++)
        {
            // Far less than a day.
            if (i < 100) time.Advance(TimeSpan.FromMinutes(1));
            await Task.Delay(50);
        }
        Assert.True(File.Exists(copy));
    }

    /// <summary>A deleted account can be read in the file until that is written anew.</summary>
    [Fact]
    public async Task ADeletionThatAKillInterruptsIsDoneAtTheNextStart()
    {
        await using var test = await TestServer.StartAsync();
        string account;
        using (var player = await TestClient.LogInAsync(test.Server.Invitation)) account = player.Session.UserId;
        await test.StopAsync();
        // Deletes the record without the rewriting that a server would do, which is the state a
        // kill in between leaves behind. The next assertion proves that the id is still in the
        // bytes.
        using (var store = new AccountStore(Path.Combine(test.Folder, "accounts.db"))) store.Delete(account);
        Assert.NotEmpty(FilesWith(test, account));
        await test.RestartAsync();
        await test.StopAsync();
        Assert.Empty(FilesWith(test, account));
    }

    /// <summary>
    /// Looks for the UTF-8 bytes in whole files, subfolders included, so it also finds records that
    /// a query of the database would no longer return.
    /// </summary>
    private static string[] FilesWith(TestServer test, string text) => [.. Directory.GetFiles(test.Folder, "*", SearchOption.AllDirectories)
        .Where(file => !LockedFiles.Contains(Path.GetFileName(file)) && File.ReadAllBytes(file).AsSpan().IndexOf(Encoding.UTF8.GetBytes(text)) >= 0)];

    private static HttpClient Open(TestServer test, string token)
    {
        // Only the first dot separates: "8443.ab.cd" gives port 8443 and ticket "ab.cd".
        var (port, ticket) = (token.Split('.', 2)[0], token.Split('.', 2)[1]);
        // The certificate is compared by its thumbprint with that of the running server, in place
        // of the system's usual check of its issuer.
        var handler = new HttpClientHandler
        {
            ServerCertificateCustomValidationCallback = (_, certificate, _, _) => certificate!.Thumbprint == test.Server.Certificate.Thumbprint,
        };
        var http = new HttpClient(handler) { BaseAddress = new Uri($"https://127.0.0.1:{port}") };
        http.DefaultRequestHeaders.Authorization = new AuthenticationHeaderValue("Bearer", ticket);
        return http;
    }

    private static async Task<HttpStatusCode> AskAsync(HttpClient http, HttpMethod method)
    {
        using var request = new HttpRequestMessage(method, "account/deletion");
        using var response = await http.SendAsync(request);
        return response.StatusCode;
    }
}
