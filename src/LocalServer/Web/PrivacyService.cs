/*
 * Serves the web requests by which a player plans, checks or cancels the deletion of an account
 * and sets consents. Map wraps each handler with For, which waits for the rate limit and then has
 * Answer find the account by its ticket. Handlers run under world.Gate and only return a result,
 * which is sent after the lock is released. A planned deletion is just a time in the store here;
 * SessionService compares it with the clock at sign-in.
 */
using System.Globalization;
using LocalServer.Accounts;
using LocalServer.Connections;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Routing;
using Rules.Configuration;
using Rules.Tables;

namespace LocalServer.Web;

/// <summary>Takes what players decide about their data. The token that came with their session tells who asks.</summary>
internal sealed class PrivacyService(World world)
{
    private const int UsualGracePeriodDays = 30, MostConsents = 16;

    public void Map(IEndpointRouteBuilder web)
    {
        web.MapGet("/account/deletion", For((account, _) => world.Store.FindDeletion(account.Id) is { } time ? Tell(time) : Results.NoContent()));
        web.MapPost("/account/deletion", For((account, _) => ScheduleDeletion(account.Id)));
        web.MapDelete("/account/deletion", For((account, _) => CancelDeletion(account.Id)));
        web.MapGet("/account/consents", For((account, _) => Results.Json(account.Consents)));
        web.MapPut("/account/consents", For(SetConsent));
    }

    /// <summary>Everybody else waits while an account is looked up and stored: these requests are as few as messages.</summary>
    private RequestDelegate For(Func<AccountRecord, HttpRequest, IResult> answer) => async context =>
    {
        // The wait comes before the lock is taken, so a caller held back by the limit does not
        // block the rest of the world.
        await context.Features.GetRequiredFeature<RateLimit>().WaitAsync(context.RequestAborted);
        await Answer(context.Request, answer).ExecuteAsync(context);
    };

    private IResult Answer(HttpRequest request, Func<AccountRecord, HttpRequest, IResult> answer)
    {
        // Takes the last word of the header: "Bearer abc" and a plain "abc" both give "abc". A
        // missing header gives an empty text.
        var token = request.Headers.Authorization.ToString().Split(' ')[^1];
        // The lock spans both the lookup and the handler, so the handlers below need none of their
        // own but must not be called without it.
        lock (world.Gate)
            return world.Tickets.Read(Tickets.Privacy, token) is { } id && world.FindRecord(id) is { } account ? answer(account, request) : Results.Unauthorized();
    }

    private IResult ScheduleDeletion(string accountId)
    {
        // A second request gets a conflict and leaves the first date as it was.
        if (world.Store.FindDeletion(accountId) is not null) return Results.Conflict();
        // Row 0 of the table sets the days; without that row, 30 apply.
        var days = world.Tables.Get<AccountDeletionSettings>().GetValueOrDefault(0)?.GracePeriodDays ?? UsualGracePeriodDays;
        var time = world.Now.AddDays(days);
        world.Store.ScheduleDeletion(accountId, time);
        return Tell(time);
    }

    private IResult CancelDeletion(string accountId)
    {
        if (world.Store.FindDeletion(accountId) is null) return Results.NotFound();
        world.Store.CancelDeletion(accountId);
        return Results.NoContent();
    }

    private IResult SetConsent(AccountRecord account, HttpRequest request)
    {
        // Both values must parse, and the type must lie from 0 to 15, which bounds how many
        // consents an account can store.
        if (!int.TryParse(request.Query["type"], CultureInfo.InvariantCulture, out var type) || !bool.TryParse(request.Query["given"], out var given)
            || type is < 0 or >= MostConsents) return Results.BadRequest("Say which consent, and whether it is given.");
        account.Consents[type] = given;
        world.Store.Save(account);
        return Results.NoContent();
    }

    /// <summary>In seconds since 1970.</summary>
    private static IResult Tell(DateTimeOffset time) => Results.Text(time.ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture));
}
