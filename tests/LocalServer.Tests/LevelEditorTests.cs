/*
 * Checks the web side of the server that a level editor uses. One test posts a round to "requests"
 * over HTTP, while the round's result comes back over the game connection of the player named in
 * user_id, so it needs both a web client and a logged-in TestClient. The other reads the numbered
 * sheets as comma-separated text and compares them with the rule tables. xUnit makes a new
 * instance for each test, so the credentials set in one don't reach the other.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;
using Rules.Configuration;
using Zelmora.Dravik.UserProto;
using RoundResult = Zelmora.Gameplay.UserProto.RoundResult;

namespace LocalServer.Tests;

public sealed class LevelEditorTests : IAsyncLifetime
{
    private readonly HttpClient http = new();
    private TestServer test = null!;

    public async Task InitializeAsync()
    {
        test = await TestServer.StartAsync();
        http.BaseAddress = new Uri(test.Server.WebAddress);
    }

    public async Task DisposeAsync()
    {
        http.Dispose();
        await test.DisposeAsync();
    }

    [Fact]
    public async Task ARoundIsPlayedWithTheDesignersNumbersAndToldToHisConnection()
    {
        using var designer = await TestClient.LogInAsync(test.Server.Invitation);
        var striker = TestServer.Tables.Get<Rules.Tables.FootballerInfo>().Values.First(footballer => footballer.Type == "forward").Id;
        var stats = new Dictionary<string, object> { ["1"] = new { attack = 900, defense = 900, shoot = 900_000, block = 0 } };
        var numbers = new { footballers = new Dictionary<string, object> { [striker.ToString()] = new { type = "forward", cost = 1, max_stars = 3, stats_per_level = stats } } };
        // Key and NodeIndex must agree. He is the only footballer in either team, which is why
        // both the kickoff and the last shot must name node 6.
        var team = new Dictionary<string, object> { ["6"] = new { NodeIndex = 6, FootballerId = striker, FootballerStars = 0, FootballerLevel = 1 } };
        // Teams and config are JSON texts inside the JSON request, hence serialized twice.
        var request = JsonSerializer.Serialize(new
        {
            labels = new { service = "", action = "round_evaluation" },
            args = new
            {
                player_1_team = JsonSerializer.Serialize(team), player_2_team = "{}", config = JsonSerializer.Serialize(new { config = numbers }),
                user_id = designer.Session.UserId, kickoff_preference = "1", formation_id = 1,
            },
        });
        Assert.Equal(HttpStatusCode.Unauthorized, await PostAsync(request));
        var (user, password) = test.Server.EditorAccess;
        http.DefaultRequestHeaders.Authorization = new AuthenticationHeaderValue("Basic", Convert.ToBase64String(Encoding.UTF8.GetBytes($"{user}:{password}")));
        Assert.Equal(HttpStatusCode.BadRequest, await PostAsync("{}"));
        // Replace finds its text only while formation_id is 1 and written without spaces.
        // Otherwise the request would stay valid and be answered with OK.
        Assert.Equal(HttpStatusCode.BadRequest, await PostAsync(request.Replace("\"formation_id\":1", "\"formation_id\":99")));
        Assert.Equal(HttpStatusCode.OK, await PostAsync(request));

        var answer = FromServerExtension.Parser.ParseFrom((await designer.NextPushAsync()).GameSpecific.GameOpaqueData);
        var round = RoundResult.Parser.ParseFrom(answer.RoundEvaluationResponse.RoundResult);
        Assert.Equal((6u, 6u), (round.Events[0].KickoffEvent.AttackerNode, round.Events[^1].ShootEvent.AttackerNode));
    }

    [Fact]
    public async Task TheSheetsHoldTheNumbersOfTheGame()
    {
        var sheets = new List<string[]>();
        for (var i = 0; i < 7; i++) sheets.Add((await http.GetStringAsync($"sheets?gid={i}")).Split('\n'));
        // One header row plus one row for each footballer. A line break after the last row would
        // count as a further row.
        Assert.Equal(TestServer.Tables.Get<Rules.Tables.FootballerInfo>().Count + 1, sheets[0].Length);
        Assert.Equal([5, 5, 2, 8, 2], sheets.Skip(2).Select(sheet => sheet.Length));
        // The header sets the width of its sheet, so no value may contain a comma.
        Assert.All(sheets, sheet => Assert.All(sheet, row => Assert.Equal(sheet[0].Split(',').Length, row.Split(',').Length)));
        Assert.Equal("1,defender,1.15,1.3,1.15,1", sheets[2][2]);
        Assert.Equal(HttpStatusCode.NotFound, (await http.GetAsync("sheets?gid=7")).StatusCode);
    }

    private async Task<HttpStatusCode> PostAsync(string body) => (await http.PostAsync("requests", new StringContent(body, Encoding.UTF8, "application/json"))).StatusCode;
}
