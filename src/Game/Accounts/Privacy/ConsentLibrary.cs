/*
 * Answers the game's consent and account deletion calls over HTTPS. Register makes one instance
 * and adds its methods to NativeLibraries; SetUp must then succeed before anything reaches the
 * server, since it builds the client that the requests share. They pass through Ask, which yields
 * a status and a text, and the calling method translates the status into the number its callback
 * expects. Two things carry over between requests: the last answer sent, which a fetch of consents
 * awaits, and the clock difference, which corrects the deletion deadline.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Net.Security;
using System.Text.Json;
using Engine;
using Foundation.Net;

namespace Game.Accounts;

/// <summary>The desktop's stand-in for the consent functions of the native services library. It asks the game's server, and answers on the main thread.</summary>
public sealed class ConsentLibrary
{
    private const string Deletion = "account/deletion", Consents = "account/consents";

    private HttpClient? server;

    /// <summary>How far this device's clock is ahead of the server's. In minutes, because the server may tell its time a second late.</summary>
    private long minutesAhead;

    /// <summary>The player's last answer, on its way to the server. Whoever asks for his consents waits for it.</summary>
    private Task lastAnswer = Task.CompletedTask;

    public static void Register()
    {
        var library = new ConsentLibrary();
        Add("vy_vorrel_setUserConsentApiVersion", static (int _) => { });
        Add("vy_vorrel_setupWithCustomToken", library.SetUp);
        // The task is let go, so the caller gets its result only through the callback; the number
        // passed along is ignored.
        Add("vy_vorrel_fetchCurrentConsents", (ConsentsCallback callback, int _) => library.FetchConsents(callback).Forget());
        Add("vy_vorrel_setUserAnswer", library.SetUserAnswer);
        Add("vy_vorrel_forgetUser", (Action<int> callback) => library.ForgetUser(callback).Forget());
        Add("vy_vorrel_fetchForgetStatus", (Action<int, long> callback) => library.FetchForgetStatus(callback).Forget());
        Add("vy_vorrel_cancelForgetUser", (Action<int> callback) => library.CancelForgetUser(callback).Forget());
    }

    private static void Add(string function, Delegate implementation) => NativeLibraries.Register(GDPRMobileImplementation.Library, function, implementation);

    /// <param name="userId">Stands in the token, too.</param>
    /// <param name="userToken">PORT.TICKET: the port on which the server takes what players decide, and what shows it who asks.</param>
    /// <param name="endPointUrl">Names the server and, behind a #, the fingerprint of its certificate.</param>
    /// <param name="country">The server knows.</param>
    private int SetUp(string userId, string userToken, string endPointUrl, string country)
    {
        // Splits at the first dot only, so "8443.ab.cd" gives port 8443 and ticket "ab.cd". On
        // malformed input 0 is returned and a client from an earlier call stays in use.
        if (!Uri.TryCreate(endPointUrl, UriKind.Absolute, out var endPoint) || userToken.Split('.', 2) is not [var number, var ticket]
            || !ushort.TryParse(number, out var port)) return 0;
        var fingerprint = endPoint.Fragment is ['#', .. { Length: > 0 } given] ? given : null;
        var handler = new SocketsHttpHandler
        {
            SslOptions = new SslClientAuthenticationOptions
            {
                RemoteCertificateValidationCallback = (_, certificate, _, errors) => TrustedCertificate.IsValid(certificate, errors, fingerprint),
            },
        };
        server?.Dispose();
        // Only the host comes from the address; the scheme is fixed and the port is the token's.
        server = new HttpClient(handler) { BaseAddress = new UriBuilder("https", endPoint.Host, port).Uri, Timeout = TimeSpan.FromSeconds(20) };
        server.DefaultRequestHeaders.Authorization = new AuthenticationHeaderValue("Bearer", ticket);
        return 1;
    }

    private async Task FetchConsents(ConsentsCallback callback)
    {
        // Keeps the fetch from overtaking an answer still on its way and reporting the state
        // before it.
        await lastAnswer;
        var (status, text) = await Ask(HttpMethod.Get, Consents);
        var result = status switch
        {
            HttpStatusCode.OK => FetchConsentResult.Success,
            HttpStatusCode.Unauthorized => FetchConsentResult.InvalidToken,
            null => FetchConsentResult.ConnectionError,
            _ => FetchConsentResult.ServerError,
        };
        var answers = result == FetchConsentResult.Success ? JsonSerializer.Deserialize<Dictionary<int, bool>>(text)! : null;
        // Makes one record for each ConsentType, not for each answer: {"0":true} gives
        // PrivacyPolicy as Answered and given, TargetedAds as NotSeen. A refusal is Answered too,
        // with consentIsGiven 0. After a failed request the list is empty.
        MarshaledConsentData[] records = answers is null ? [] : [.. Enum.GetValues<ConsentType>().Select(type => new MarshaledConsentData
        {
            type = (int)type,
            state = (int)(answers.ContainsKey((int)type) ? ConsentState.Answered : ConsentState.NotSeen),
            consentIsGiven = answers.GetValueOrDefault((int)type) ? 1 : 0,
            consentPopupType = (int)ConsentPopupType.Vy,
        })];
        callback((int)result, records);
    }

    /// <summary>
    /// A result of 1 means that the request was started, not that the server took the answer.
    /// </summary>
    private int SetUserAnswer(int type, int answer)
    {
        if (server is null) return 0;
        lastAnswer = Ask(HttpMethod.Put, $"{Consents}?type={type}&given={answer != 0}");
        return 1;
    }

    /// <summary>
    /// The last case also takes a missing status, so an unreachable server is reported as an
    /// unknown error.
    /// </summary>
    private async Task ForgetUser(Action<int> callback) => callback((int)((await Ask(HttpMethod.Post, Deletion)).Status switch
    {
        HttpStatusCode.OK => ForgetUserResult.ForgetUserResultSuccess,
        HttpStatusCode.Conflict => ForgetUserResult.ForgetUserResultAlreadyScheduledError,
        HttpStatusCode.Unauthorized => ForgetUserResult.ForgetUserResultPermissionDeniedError,
        _ => ForgetUserResult.ForgetUserResultUnknownError,
    }));

    private async Task FetchForgetStatus(Action<int, long> callback)
    {
        var (status, text) = await Ask(HttpMethod.Get, Deletion);
        var result = status switch
        {
            HttpStatusCode.OK => FetchForgetStatusResult.ForgetScheduled,
            HttpStatusCode.NoContent => FetchForgetStatusResult.ForgetNotScheduled,
            HttpStatusCode.Unauthorized => FetchForgetStatusResult.InvalidToken,
            null => FetchForgetStatusResult.ConnectionError,
            _ => FetchForgetStatusResult.ServerError,
        };
        // The text is a time in seconds by the server's clock. On a device 3 minutes ahead, 180 is
        // added, so that the deadline fits the local clock it is compared with.
        callback((int)result, result == FetchForgetStatusResult.ForgetScheduled ? long.Parse(text) + 60 * minutesAhead : 0);
    }

    /// <summary>
    /// NotFound is kept apart because AccountDeletion takes it for success when this device knows
    /// of a deadline.
    /// </summary>
    private async Task CancelForgetUser(Action<int> callback) => callback((int)((await Ask(HttpMethod.Delete, Deletion)).Status switch
    {
        HttpStatusCode.NoContent => CancelForgetUserResult.CancelForgetUserResultSuccess,
        HttpStatusCode.NotFound => CancelForgetUserResult.CancelForgetUserResultUserNotFoundError,
        HttpStatusCode.Unauthorized => CancelForgetUserResult.CancelForgetUserResultPermissionDeniedError,
        _ => CancelForgetUserResult.CancelForgetUserResultUnknownError,
    }));

    /// <summary>No status when the server could not be reached.</summary>
    private async Task<(HttpStatusCode? Status, string Text)> Ask(HttpMethod method, string path)
    {
        // Without a client nothing is sent and the caller sees Unauthorized. The local variable
        // keeps a request on one client even if SetUp replaces the field meanwhile.
        if (server is not { } asked) return (HttpStatusCode.Unauthorized, "");
        try
        {
            // The first request of a run takes several frames to get going.
            return await Task.Run(async () =>
            {
                using var request = new HttpRequestMessage(method, path);
                using var response = await asked.SendAsync(request);
                // Rounded to whole minutes: 20 seconds count as 0, 100 seconds as 2. Negative when
                // the device is behind.
                if (response.Headers.Date is { } time) minutesAhead = (long)Math.Round((Time.UtcNow - time.UtcDateTime).TotalMinutes);
                return ((HttpStatusCode?)response.StatusCode, await response.Content.ReadAsStringAsync());
            });
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or ObjectDisposedException)
        {
            // A timeout ends here as well, because HttpClient reports it as a cancellation.
            return (null, "");
        }
    }
}
