/*
 * Starts a local server and checks over HTTP which language its privacy page answers in, and that
 * an unknown path gives 404.
 */
using System.Net;

namespace LocalServer.Tests;

public class PagesTests
{
    [Fact]
    public async Task ReadersGetTheLanguageThatTheirBrowserAsksFor()
    {
        await using var test = await TestServer.StartAsync();
        using var http = new HttpClient { BaseAddress = new Uri(test.Server.WebAddress) };
        // Alone, French falls back to English, so in the second case German at 0.6 must beat
        // English at 0.4.
        foreach (var (wanted, title) in new[] { ("de-AT, en;q=0.5", "Datenschutz"), ("fr, en;q=0.4, de;q=0.6", "Datenschutz"), ("fr", "Privacy"), ("../../names", "Privacy") })
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, "/privacy");
            request.Headers.TryAddWithoutValidation("Accept-Language", wanted);
            Assert.Contains($"<h1>{title}</h1>", await (await http.SendAsync(request)).Content.ReadAsStringAsync(), StringComparison.Ordinal);
        }
        Assert.Equal(HttpStatusCode.NotFound, (await http.GetAsync("/nowhere")).StatusCode);
    }
}
