/*
 * Takes events off the shared queue in packages, posts each package as one signed JSON body and
 * acts on the answer. TimerExpired starts the path: ExtractPackageFromEvents removes a run of
 * events, Transmit settles the user id and has BuildBody write the text, SendEventPackage posts
 * it, and HandleAnswer chooses by status class what happens next. A network failure or a 5xx
 * answer puts the package back at the front of the queue through Requeue; other answers let it go.
 * The queue is touched only under its own lock, which is not held while a request runs.
 */
using System.Globalization;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Game.Core;
using Rules;

namespace Game.Analytics;

/// <summary>Sends the queue in signed packages. A package is always in one place: in the queue or on its way.</summary>
public sealed partial class Oberran
{
    /// <summary>
    /// Sends at most one package per call, so a longer queue needs further calls. The check for a
    /// pending user id comes before the extraction, so that the queue stays untouched until the id
    /// is final.
    /// </summary>
    private async Task TimerExpired()
    {
        Logger.Info("Timer expired, transmitting", true);
        if (IsPendingUserId)
        {
            Logger.Info("Cannot transmit yet because final userId hasn't been set.");
            return;
        }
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
    private QueuedEvent[]? ExtractPackageFromEvents(int maxEvents)
    {
        lock (events)
        {
            if (events.Count == 0) return null;
            // Counting starts at 1, so a package is never empty, even for a maxEvents of 0. The
            // run ends at the first event that differs from the first one: API keys A, A, B with
            // equal globals give a package of two, and B waits at the front for the next call.
            var count = 1;
            while (count < Math.Min(maxEvents, events.Count) && events[count].GlobalParametersJson == events[0].GlobalParametersJson
                && events[count].ApiKey == events[0].ApiKey) count++;
            QueuedEvent[] package = [.. events.Take(count)];
            events.RemoveRange(0, count);
            return package;
        }
    }

    /// <summary>
    /// The package goes in front of events queued meanwhile, so older events are sent first. Inside
    /// it the events keep the order by type that Transmit gave them.
    /// </summary>
    private void Requeue(QueuedEvent[] package)
    {
        lock (events) events.InsertRange(0, package);
    }

    private async Task Transmit(QueuedEvent[] package, Action<TransmitResponse>? callback)
    {
        // BuildBody opens a new array whenever the type changes, so events of one type must be
        // neighbours or their name would appear twice in the JSON.
        Array.Sort(package, static (a, b) => string.Compare(a.Type, b.Type, StringComparison.InvariantCulture));
        var globals = package[0].GlobalParametersJson;
        var userId = (Json.Deserialize(globals) as IReadOnlyDictionary<string, object?>)?.GetValueOrDefault("user_id") as string;
        if (string.IsNullOrEmpty(userId)) userId = UserId;
        // The globals were captured when the id was still a placeholder. If it is final by now, it
        // is written into them; if not, the events go back and the callback is not called.
        if (userId == PendingUserIdTag)
        {
            if (IsPendingUserId)
            {
                Requeue(package);
                return;
            }
            userId = UserId;
            globals = WithUserId(globals, userId);
        }
        if (string.IsNullOrEmpty(userId)) ReportMissingKey("user_id");

        var body = BuildBody(package, globals);
        Logger.Info("Event package is " + body);
        try
        {
            var (answer, status) = await SendEventPackage(package[0], body);
            HandleAnswer(package, callback, userId ?? "", body, answer, status);
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or IOException)
        {
            // A SocketException inside means that no connection was had, which is logged as
            // information only; other failures are logged as errors.
            if (e.InnerException is SocketException) Logger.Info("Unable to reach Oberran server, going to requeue events from request body: " + body);
            else Logger.Error($"Exception caught during event transmission, going to requeue events from request body: {body}. For more information check exception: {e}");
            // This error does not mean that the events are lost: they return to the queue and a
            // later package carries them.
            callback?.Invoke(new TransmitResponse(TransmitResponseError.FailedToTransmit));
            Requeue(package);
        }
    }

    /// <summary>
    /// Needs globals to be a JSON object, which Transmit has established by reading the placeholder
    /// from it. The ordered copy keeps the members in place, and user_id is replaced where it
    /// stands.
    /// </summary>
    private static string WithUserId(string globals, string? userId)
    {
        var members = new OrderedDictionary<string, object?>();
        foreach (var (key, value) in (IReadOnlyDictionary<string, object?>)Json.Deserialize(globals)!) members[key] = value;
        members["user_id"] = userId;
        return Json.Serialize(members);
    }

    /// <summary>Milliseconds here count from the year 1. The events' own JSON goes in as it stands.</summary>
    internal static string BuildBody(QueuedEvent[] package, string globals)
    {
        // Read once, so that the ages of all events in the package refer to the same moment.
        var now = Engine.Time.UtcNow.Ticks;
        var body = new StringBuilder(globals.Length + package.Sum(e => e.Json.Length + 256));
        body.Append(CultureInfo.InvariantCulture, $"{{\"global_parameters\":{{\"timestamp\":{now / TimeSpan.TicksPerMillisecond},");
        // The opening brace of globals is skipped because the timestamp has already opened the
        // object; its closing brace then ends global_parameters. {"user_id":"u1"} becomes
        // {"timestamp":5,"user_id":"u1"}.
        body.Append(globals.AsSpan(globals.IndexOf('{', StringComparison.Ordinal) + 1)).Append(",\"events\":{");
        string? type = null;
        foreach (var e in package)
        {
            // Types a, a, b give "a":[{..},{..}],"b":[{..}: a comma within a type, and a closed
            // array before the next name.
            if (e.Type == type) body.Append(',');
            else body.Append(type is null ? "" : "],").Append('"').Append(e.Type).Append("\":[");
            type = e.Type;
            // Ticks are 100 nanoseconds, 10,000 to the millisecond: an event made 25,000,000 ticks
            // ago has an age of 2500.
            var age = (now - e.TimeCreated) / TimeSpan.TicksPerMillisecond;
            body.Append(CultureInfo.InvariantCulture, $"{{\"timestamp\":{e.TimeCreated / TimeSpan.TicksPerMillisecond},\"event_age\":{age}");
            var members = e.Json.AsSpan(e.Brace + 1);
            // The comma is written only if the event has members of its own, so an empty object
            // leaves no trailing comma.
            body.Append(members.TrimStart().StartsWith("}") ? "}" : "," + members.ToString());
        }
        // Closes the last type's array, the events and the whole body, which takes at least one
        // event to be right.
        return body.Append("]}}").ToString();
    }

    /// <summary>
    /// The 20 bytes of the HMAC become 28 Base64 characters. The data must be the very text that is
    /// posted, in UTF-8 as there.
    /// </summary>
    internal static string Checksum(string data, string hmacSecret) =>
        Convert.ToBase64String(HMACSHA1.HashData(Encoding.UTF8.GetBytes(hmacSecret), Encoding.UTF8.GetBytes(data)));

    private async Task<(string Answer, int Status)> SendEventPackage(QueuedEvent first, string body)
    {
        // The event's own key goes before the environment's. The first event can speak for the
        // package because extraction grouped by this key.
        var apiKey = first.ApiKey ?? environmentProperties?.ApiKey ?? "";
        using var request = new HttpRequestMessage(HttpMethod.Post, $"https://{apiKey}{BaseDomain}") { Content = new StringContent(body, Encoding.UTF8) };
        request.Headers.TryAddWithoutValidation("Accept", "application/json");
        request.Headers.TryAddWithoutValidation("apikey", apiKey);
        request.Headers.TryAddWithoutValidation("checksum", Checksum(body, first.HmacKey ?? environmentProperties?.HmacKey ?? ""));
        using var response = await NetworkRequestEvents.Send(Http, request, ShouldPublishHttpRequestInfo, stopping.Token);
        var status = (int)response.StatusCode;
        OberranDatadogReporter.Instance.SendCounterMetric(
            "evt_http_req_status", SampleRate.OnePercent, [OberranDatadog.Tag("status_code", status.ToString(CultureInfo.InvariantCulture))], 1);
        return (await response.Content.ReadAsStringAsync(), status);
    }

    private void HandleAnswer(QueuedEvent[] package, Action<TransmitResponse>? callback, string userId, string body, string answer, int status)
    {
        void Report(TransmitResponseError error) => EngineThreadDispatcher.Invoke(() => callback?.Invoke(new TransmitResponse(error)), true);

        // Integer division gives the class: 204 is 2, 404 is 4, 503 is 5, and 302 falls to the
        // default. Only class 5 requeues.
        switch (status / 100)
        {
            case 2:
                Logger.Info("Server response received with success: " + answer);
                // The set folds repeated types, so three events of two types count as 2 in the
                // response.
                ProcessAccepted(callback, ProcessServerResponse(Json.Deserialize(answer), package.Select(e => e.Type).ToHashSet(), userId));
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
    /// The callback runs before the event is published, both inside one dispatched action. An
    /// unreadable answer reaches the callback alone.
    /// </summary>
    private void ProcessAccepted(Action<TransmitResponse>? callback, ServerResponse? response) => EngineThreadDispatcher.Invoke(() =>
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

    private ServerResponse? ProcessServerResponse(object? answer, IReadOnlySet<string> originClientEvents, string userId)
    {
        if (answer is not IReadOnlyDictionary<string, object?> members)
        {
            Logger.Error("Caught the following exception during ProcessServerResponse: the answer is not a JSON object");
            return null;
        }
        var contents = new List<ServerContent>();
        // A missing content member, or one that is not a list, counts as no contents and still as
        // success. A bad item is logged and skipped without losing the others.
        foreach (var item in members.GetValueOrDefault("content") as IEnumerable<object?> ?? [])
        {
            if (item is not IReadOnlyDictionary<string, object?> map) Logger.Error($"Invalid content format {item}");
            else if (ServerContentFactory.FromDictionary(map, Logger) is { } content) contents.Add(content);
        }
        return new ServerResponse(userId, contents, originClientEvents);
    }
}
