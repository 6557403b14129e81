/*
 * Answers a level editor's HTTP request by playing one round. AnswerAsync checks the credentials
 * and the declared size, has the body parsed by RoundRequest, and passes it to Play, which works
 * on tables loaded for this request alone. Tell then pushes the result over the connection of the
 * signed-in player whom the request names. The HTTP response itself carries only a status or an
 * error text.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Matches;
using Microsoft.AspNetCore.Http;
using Rules;
using Rules.Configuration;
using Rules.LevelEditor;
using Rules.Matches;
using Rules.Tables;
using Zelmora.Dravik.UserProto;

namespace LocalServer.LevelEditor;

/// <summary>Plays single rounds for the level editor, with the numbers that its designers try out. The result goes to the player's own connection.</summary>
internal sealed class RoundEvaluation(World world)
{
    /// <summary>
    /// In bytes: 1,048,576, compared with the length that the request declares.
    /// </summary>
    private const int LargestRequest = 1024 * 1024;

    /// <summary>
    /// The complete header value, built once, so that a request needs no decoding. The comparison
    /// is exact, down to the case of "Basic".
    /// </summary>
    private readonly byte[] expected = Encoding.UTF8.GetBytes("Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes($"{world.EditorAccess.User}:{world.EditorAccess.Password}")));

    /// <summary>
    /// Cheap checks come first: 401 and 413 are answered before the body is read.
    /// </summary>
    public async Task<IResult> AnswerAsync(HttpRequest request)
    {
        // Takes equally long wherever the first difference is, so timing does not tell how much of
        // a guess was right. A missing header becomes an empty text and gets 401.
        if (!CryptographicOperations.FixedTimeEquals(expected, Encoding.UTF8.GetBytes(request.Headers.Authorization.ToString()))) return Results.Unauthorized();
        // A null length does not match "<=" either, so a body sent without a declared length is
        // refused as well.
        if (request.ContentLength is not <= LargestRequest) return Results.StatusCode(StatusCodes.Status413PayloadTooLarge);
        try
        {
            var round = await RoundRequest.ReadAsync(request.Body);
            // The round is played before the player is looked up: bad numbers give 400 even if he
            // is signed out, and 404 means that the round itself could be played.
            return Tell(round.UserId, Play(round)) ? Results.Ok() : Results.NotFound("The player is not signed in.");
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or FormatException or ArgumentException or InvalidOperationException or IndexOutOfRangeException)
        {
            return Results.BadRequest(e.Message);
        }
    }

    private Zelmora.Gameplay.UserProto.RoundResult Play(RoundRequest round)
    {
        // Tables of its own: what designers try out changes nobody's match.
        var tables = new TableFolder(world.Content.TableFolder);
        // Comes before MatchData, Pitch and the keeper are taken from the tables, so that all of
        // them are built on the changed numbers.
        Apply(round.ReadNumbers(), tables);
        var data = new MatchData(tables);
        var pitch = new Pitch(tables.Get<Formations>()[round.FormationId]);
        // Stands in for a team that names no keeper.
        var keeper = tables.Get<StartDeck>()[0].FootballerId;
        var resolver = new RoundResolver(data, pitch, new Tuning(), new Dice(world.NextSeed()));
        var outcome = resolver.Resolve(SideOf(1, round.Bottom, keeper), SideOf(2, round.Top, keeper), int.Parse(round.KickoffPlayer));
        // The score of this round alone, so 1:0, 0:1 or 0:0.
        return new()
        {
            Scoreboard = new() { Player1 = outcome.Scorer == 1 ? 1u : 0, Player2 = outcome.Scorer == 2 ? 1u : 0 },
            Events = { outcome.Events.Select(MatchMessages.EventOf) },
        };
    }

    /// <summary>
    /// Node 0 is the goal. Whoever stands there becomes the keeper and is left out of the field
    /// players; his stars are not passed on.
    /// </summary>
    private static Side SideOf(int player, string team, int usualKeeper)
    {
        var footballers = RoundRequest.ReadTeam(team);
        // Nobody at node 0: the usual keeper plays with 0 stars at level 1.
        var keeper = footballers.FirstOrDefault(footballer => footballer.NodeIndex == 0) ?? new RoundRequest.Field(0, usualKeeper, 0, 1);
        // Placed takes level before stars, Field has stars before level. All are ints, so the
        // compiler would not notice a swap.
        return new Side(player, keeper.FootballerId, keeper.FootballerLevel, [.. footballers.Where(footballer => footballer.NodeIndex != 0)
            .Select(footballer => new Placed(footballer.FootballerId, footballer.FootballerLevel, footballer.FootballerStars, footballer.NodeIndex))]);
    }

    private static void Apply(RoundRequest.Numbers numbers, TableFolder tables)
    {
        // A key that is no number throws FormatException, which AnswerAsync turns into 400.
        foreach (var (id, footballer) in numbers.footballers) tables.Get<FootballerInfo>()[int.Parse(id)].OverrideConfig(footballer);
        foreach (var stats in tables.Get<FootballerStats>().Values)
        {
            if (!numbers.footballers.TryGetValue(stats.FootballerId.ToString(), out var footballer)) continue;
            // There is a row for each footballer and level. If only levels 1 and 2 were sent, the
            // row of level 3 keeps its numbers.
            if (footballer.stats_per_level.ContainsKey(stats.Level.ToString())) stats.OverrideConfig(footballer);
        }
        foreach (var (type, merge) in numbers.footballers_merge) tables.Get<FootballerMerge>()[Lines.OfType(type).PositionId()].OverrideConfig(merge);
        foreach (var (type, debuff) in numbers.footballers_debuff) tables.Get<FootballerDebuff>()[Lines.OfType(type).PositionId()].OverrideConfig(debuff);
        // Without this entry the other settings are ignored, too. With it each of them must be a
        // whole number, or GetInt32 throws and the request gets 400.
        if (numbers.Settings.ContainsKey(LevelEditorGameSettingsConfig.MaxConflictCountName))
            tables.Get<GameSettings>()[0].OverrideConfig(numbers.Settings.ToDictionary(setting => setting.Key, setting => setting.Value.GetInt32()));
    }

    /// <summary>
    /// False when the player has no session; nothing is sent then.
    /// </summary>
    private bool Tell(string userId, Zelmora.Gameplay.UserProto.RoundResult result)
    {
        lock (world.Gate)
        {
            if (!world.Sessions.TryGetValue(userId, out var session)) return false;
            var answer = new FromServerExtension { RoundEvaluationResponse = new() { RoundResult = result.ToByteString() } };
            // Not awaited, as a lock allows no await. The editor's 200 therefore means that the
            // push was begun, not that the game has received it.
            _ = session.Connection.PushAsync(new FromServer { GameSpecific = new() { GameOpaqueData = answer.ToByteString() } });
            return true;
        }
    }
}
