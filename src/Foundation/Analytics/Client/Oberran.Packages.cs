/*
 * Takes events off the front of the queue, joins them into one JSON body, signs it and posts it,
 * then decides from the answer what becomes of them. TimerExpired extracts a package and hands it
 * to Transmit, which settles the user id, calls BuildBody and SendEventPackage and leaves the
 * status to HandleAnswer. A failed send or a 5xx answer brings the package back through Requeue.
 * The queue is shared with the threads that add events, so it is touched only under its lock, and
 * no lock is held during a request.
 */
using System.Globalization;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Foundation.Core;
using Rules;

namespace Foundation.Analytics;

/// <summary>Sends the queue in signed packages. A package is always in one place: in the queue or on its way.</summary>
public sealed partial class Oberran
{
    private async Task TimerExpired()
    {
        Logger.Info("Timer expired, transmitting", true);
        // A tick that comes late finds the queue on its way into the file: what it took now would be lost.
        if (!Started) return;
        // The timer is stopped while the id is pending, but a tick already under way can still get
        // here.
        if (isPendingUserId)
        {
            Logger.Info("Cannot transmit yet because final userId hasn't been set.");
            return;
        }
        // Extraction removes the events under the lock, so two ticks that overlap get different
        // packages.
        if (ExtractPackageFromEvents(EventsPerPackage) is not { } package) return;
        try
        {
            await Transmit(package, null);
        }
        catch (Exception e)
        {
            Logger.Error($"Error transmitting: {e}");
        }
    }

    // Events of one package share their global parameters and their key.
    private Event[]? ExtractPackageFromEvents(int maxEvents)
    {
        lock (events)
        {
            if (events.Count == 0) return null;
            // The first event always goes; the others join while they match it and stand directly
            // behind it. With globals A, A, B, A the package holds two events, and B waits for the
            // next tick. Skipping over B would change the order of the queue.
            var count = 1;
            while (count < Math.Min(maxEvents, events.Count) && events[count].GlobalParametersJson == events[0].GlobalParametersJson
                && events[count].ApiKey == events[0].ApiKey) count++;
            Event[] package = [.. events.Take(count)];
            events.RemoveRange(0, count);
            return package;
        }
    }

    /// <summary>
    /// Back to the front, so that these events go out before those queued since.
    /// </summary>
    private void Requeue(Event[] package)
    {
        lock (events) events.InsertRange(0, package);
    }

    private async Task Transmit(Event[] package, TransmitResponseCallback? callback)
    {
        // BuildBody opens a new array whenever the type changes. Without the sort, the types a, b,
        // a would write the key "a" twice into one JSON object.
        Array.Sort(package, static (a, b) => string.Compare(a.Type, b.Type, StringComparison.InvariantCulture));
        var globals = package[0].GlobalParametersJson;
        // The id comes from the events' own globals, not from the client: the player may have
        // changed since they were made. The current id serves only when they carry none.
        var userId = (Json.Deserialize(globals) as IReadOnlyDictionary<string, object?>)?.GetValueOrDefault("user_id") as string;
        if (string.IsNullOrEmpty(userId)) userId = UserId;
        if (userId == PendingUserIdTag)
        {
            // Still no real id to put in, so the events wait in the queue with their placeholder.
            if (isPendingUserId)
            {
                Logger.Info($"Requeueing events instead of transmitting, because userId is pending: {package.Length}");
                Requeue(package);
                return;
            }
            // The server has named the player since these events were made: his id takes the
            // placeholder's place in the globals that are sent, while the events themselves stay
            // unchanged.
            userId = UserId;
            globals = WithUserId(globals, userId);
        }
        // Only counted as a metric; the package is sent all the same.
        if (string.IsNullOrEmpty(userId)) ReportMissingKey("user_id");

        var body = BuildBody(package, globals);
        Logger.Info("Event package is " + body);
        string answer;
        int status;
        try
        {
            (answer, status) = await SendEventPackage(package[0], body);
        }
        // Whatever it was, the events have not arrived.
        catch (Exception e)
        {
            if (e.InnerException is SocketException) Logger.Info("Unable to reach Oberran server, going to requeue events from request body: " + body);
            else Logger.Error($"Exception caught during event transmission, going to requeue events from request body: {body}. For more information check exception: {e}");
            // This also covers a request cancelled by Stop, whose events must be back in the queue
            // before it is written to the file.
            Requeue(package);
            callback?.Invoke(new TransmitResponse(TransmitResponseError.FailedToTransmit));
            return;
        }
        // Stands outside the try, so that an error while handling an answer does not put a package
        // the server has accepted back into the queue.
        HandleAnswer(package, callback, userId ?? "", body, answer, status);
    }

    private static string WithUserId(string globals, string? userId)
    {
        var members = new OrderedDictionary<string, object?>();
        foreach (var (key, value) in (IReadOnlyDictionary<string, object?>)Json.Deserialize(globals)!) members[key] = value;
        members["user_id"] = userId;
        return Json.Serialize(members);
    }

    /// <summary>Milliseconds here count from the year 1. The events' own JSON goes in as it stands.</summary>
    private static string BuildBody(Event[] package, string globals)
    {
        // One reading for the whole package, so that all ages in it are measured against the
        // package's own timestamp.
        var now = Engine.Time.UtcNow.Ticks;
        var body = new StringBuilder(globals.Length + package.Sum(e => e.Json.Length + 256));
        body.Append(CultureInfo.InvariantCulture, $"{{\"global_parameters\":{{\"timestamp\":{now / TimeSpan.TicksPerMillisecond},");
        // Drops the opening brace of the globals and keeps the closing one, which ends
        // "global_parameters". The comma written before needs a member to follow;
        // GlobalParameters.Serialize writes user_id and session_id.
        body.Append(globals.AsSpan(globals.IndexOf('{', StringComparison.Ordinal) + 1)).Append(",\"events\":{");
        string? type = null;
        foreach (var e in package)
        {
            // Types login, login, logout give "login":[{…},{…}],"logout":[{…}]. The same type adds
            // a comma, a new one closes the array before it, and the first has nothing to close.
            if (e.Type == type) body.Append(',');
            else body.Append(type is null ? "" : "],").Append('"').Append(e.Type).Append("\":[");
            type = e.Type;
            // A tick is 100 nanoseconds, 10,000 to the millisecond: an event made 25,000,000 ticks
            // ago has an age of 2500.
            var age = (now - e.TimeCreated) / TimeSpan.TicksPerMillisecond;
            body.Append(CultureInfo.InvariantCulture, $"{{\"timestamp\":{e.TimeCreated / TimeSpan.TicksPerMillisecond},\"event_age\":{age}");
            // Brace is the position of the event's opening brace, so this is the rest of its
            // object, closing brace included. {"a":1} leaves "a":1} to follow the two members
            // above; an empty object leaves only the brace, and a comma before it would make the
            // JSON invalid.
            var members = e.Json.AsSpan(e.Brace + 1).TrimStart();
            if (members.IsEmpty || members[0] == '}') body.Append('}');
            else body.Append(',').Append(members);
        }
        // Closes the last type's array, "events" and the body. The package must hold at least one
        // event, or there is no array to close.
        return body.Append("]}}").ToString();
    }

    /// <summary>
    /// Uses UTF-8 as the request's content does, so the signature is made over the same bytes that
    /// are sent. A change to the body after this call would invalidate it.
    /// </summary>
    private static string Checksum(string data, string hmacSecret) =>
        Convert.ToBase64String(HMACSHA1.HashData(Encoding.UTF8.GetBytes(hmacSecret), Encoding.UTF8.GetBytes(data)));

    private async Task<(string Answer, int Status)> SendEventPackage(Event first, string body)
    {
        // The first event speaks for the package, since its events share the API key. The client's
        // present keys serve only if the event has none.
        var apiKey = first.ApiKey ?? environmentProperties?.ApiKey ?? "";
        using var request = new HttpRequestMessage(HttpMethod.Post, $"https://{apiKey}{BaseDomain}") { Content = new StringContent(body, Encoding.UTF8) };
        request.Headers.TryAddWithoutValidation("Accept", "application/json");
        request.Headers.TryAddWithoutValidation("apikey", apiKey);
        request.Headers.TryAddWithoutValidation("checksum", Checksum(body, first.HmacKey ?? environmentProperties?.HmacKey ?? ""));
        // Only the names of the headers, because their values include the API key.
        Logger.Info("Added headers to the request:" + string.Concat(request.Headers.Select(header => $" {{{header.Key} }}")));
        Logger.Info("Making HTTP request");
        // The token is cancelled when Stop has waited long enough; the exception then leads
        // Transmit to requeue.
        var response = await NetworkRequestEvents.Send(Http, request, ShouldPublishHttpRequestInfo, stopping.Token);
        var status = (int)response.StatusCode;
        OberranDatadogReporter.Instance.SendCounterMetric(
            "evt_http_req_status", SampleRate.OnePercent, [OberranDatadog.Tag("status_code", status.ToString(CultureInfo.InvariantCulture))], 1);
        // Not as text: the answer may claim an encoding that does not exist.
        return (Encoding.UTF8.GetString(await response.Content.ReadAsByteArrayAsync()), status);
    }

    private void HandleAnswer(Event[] package, TransmitResponseCallback? callback, string userId, string body, string answer, int status)
    {
        void Report(TransmitResponseError error) => EngineThreadDispatcher.Invoke(() => callback?.Invoke(new TransmitResponse(error)), true);

        // Groups the codes by hundreds: 204 gives 2, 404 gives 4, 503 gives 5. Only a 5xx puts the
        // package back here; after a 4xx the events are dropped.
        switch (status / 100)
        {
            case 2:
                Logger.Info("Server response received with success: " + answer);
                ProcessAccepted(callback, ProcessServerResponse(answer, package.Select(e => e.Type).ToHashSet(), userId));
                break;
            case 4:
                Logger.Error($"Http request was rejected by the server, resulting in the error status code:{status}, going to skip response processing, and discard the events. Request body: with body {body}");
                if (answer.Length > 0) Logger.Error($"Request rejection response from server: {answer}.");
                Report(TransmitResponseError.InvalidRequest);
                break;
            case 5:
                Logger.Warning("Unable to reach Oberran server, going to requeue events from request body: " + body);
                Report(TransmitResponseError.FailedToTransmit);
                Requeue(package);
                break;
            default:
                Logger.Error($"Http request response with unexpected status code:{status}, going to skip response processing for server contents.");
                Report(TransmitResponseError.FailedToTransmit);
                break;
        }
    }

    /// <summary>
    /// Runs through the engine's dispatcher. The sender's callback hears the result before the
    /// subscribers of the general event do; an unreadable answer reaches the callback alone.
    /// </summary>
    private void ProcessAccepted(TransmitResponseCallback? callback, ServerResponse? response) => EngineThreadDispatcher.Invoke(() =>
    {
        if (response is null)
        {
            callback?.Invoke(new TransmitResponse(TransmitResponseError.FailedToParseResponseFromServer));
            return;
        }
        callback?.Invoke(new TransmitResponse(TransmitResponseError.None, response));
        EventDispatcher.GlobalInstance.Publish(ServerResponse.EventDispatcherEventName, response);
        Logger.Info($"Dispatched oberran response for {response.OriginClientEvents.Count} client events with {response.Contents.Count} server contents");
    }, true);

    /// <summary>
    /// Null means that the answer could not be read. The package is not sent again for that, as the
    /// status has already said it was accepted.
    /// </summary>
    private ServerResponse? ProcessServerResponse(string answer, IReadOnlySet<string> originClientEvents, string userId)
    {
        IReadOnlyDictionary<string, object?> members;
        try
        {
            // Valid JSON of another kind, such as [1], takes the same path as broken JSON.
            members = Json.Deserialize(answer) as IReadOnlyDictionary<string, object?> ?? throw new FormatException("The answer is not a JSON object.");
        }
        catch (FormatException e)
        {
            Logger.Error($"Caught the following exception during ProcessServerResponse: {e.Message}");
            return null;
        }
        var contents = new List<ServerContent>();
        // A missing "content", or one that is no list, counts as empty. A bad item is left out
        // without spoiling the others.
        foreach (var item in members.GetValueOrDefault("content") as IEnumerable<object?> ?? [])
        {
            if (item is not IReadOnlyDictionary<string, object?> map) Logger.Error($"Invalid content format {item}");
            else if (ServerContentFactory.FromDictionary(map, Logger) is { } content) contents.Add(content);
        }
        return new ServerResponse(userId, contents, originClientEvents);
    }
}
