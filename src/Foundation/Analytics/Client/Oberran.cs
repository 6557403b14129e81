/*
 * Accepts analytics events from direct calls and from the "analytics_event" message, and sees to
 * it that they are sent or kept. Setup must come before Start, which loads the stored queue and
 * lets the timer run; Stop reverses this. CreateEvent checks an event and freezes the ids and keys
 * of that moment into it, after which it joins the queue or goes straight to Transmit. Work runs
 * on pool threads through Run, which records each task so that Stop can wait for it. The queue and
 * the set of tasks each have their own lock.
 */
using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using Engine;
using Foundation.Core;
using Rules;

namespace Foundation.Analytics;

/// <summary>
/// Collects events and sends them in packages, every five seconds while the player is known. What cannot be sent waits; when the
/// client stops it waits in a file.
/// </summary>
public sealed partial class Oberran : IOberran
{
    /// <summary>The user's id while the server has not named him. Events are kept until then, and go out as his.</summary>
    public const string PendingUserIdTag = "PendingOberranUserId";

    private const string FirstRunKey = "ZoOberranFR";
    private const int EventsPerPackage = 20;
    private const int TransmissionInterval = 5_000;

    /// <summary>
    /// Made at the first use of Instance, and only once even if several threads ask together.
    /// </summary>
    private static readonly Lazy<IOberran> Singleton = new(() => new Oberran());

    /// <summary>
    /// Applied twice at most in a stop: once for requests to end by themselves, once more after
    /// they were cancelled.
    /// </summary>
    private static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(3);

    /// <summary>
    /// Types that Queue sends at once, in a package of their own, when the player is known.
    /// </summary>
    private readonly HashSet<string> vipEvents = ["init", "client_init"];
    private readonly List<Event> events = [];
    /// <summary>
    /// Guarded by a lock on itself; holds the tasks that FinishTransmissions has to wait for.
    /// </summary>
    private readonly HashSet<Task> transmissions = [];
    private CancellationTokenSource stopping = new();
    /// <summary>
    /// Takes the custom parameters as the client is made; setting the static property later has no
    /// effect on it.
    /// </summary>
    private readonly GlobalParameters globalParameters = new(CustomGlobalParameters);
    private readonly Timer timer;
    private readonly bool firstRunOnCurrentDevice;
    private EnvironmentProperties? environmentProperties;
    private ServerContentPersistence? serverContentPersistence;
    private bool isPendingUserId = true;
    private bool isSetup;

    internal Oberran()
    {
        // Created at rest; ApplyTimerRule sets it going. Ticks pass through Run, so that Stop
        // waits for them as well.
        timer = new Timer(_ => Run(TimerExpired), null, Timeout.Infinite, Timeout.Infinite);
        // Read before it is written: the field keeps the answer for this whole run, while the next
        // run finds 1.
        firstRunOnCurrentDevice = StoredSettings.GetInt(FirstRunKey, 0) == 0;
        if (firstRunOnCurrentDevice) StoredSettings.SetInt(FirstRunKey, 1);
    }

    public static IOberran Instance => Singleton.Value;

    /// <summary>Host and port that follow the API key in the service's address, beginning with a dot; the program sets it.</summary>
    public static string BaseDomain { get; set; } = "";

    /// <summary>A program that has some sets them before the first use.</summary>
    public static ICustomGlobalParameters? CustomGlobalParameters { get; set; }

    /// <summary>Speaks to the service; the program gives it the service's certificate to trust.</summary>
    public static HttpClient Http { get; set; } = new();

    public bool Started { get; private set; }

    public OberranLogger Logger { get; } = new();

    public bool ShouldPublishHttpRequestInfo { get; set; }

    public string? UserId
    {
        get => globalParameters.UserId;
        set
        {
            // The flag follows the id, and the timer rule follows the flag, so this order matters.
            // A real id starts the timer of a started client, the placeholder stops it.
            globalParameters.UserId = value;
            isPendingUserId = value == PendingUserIdTag;
            ApplyTimerRule();
            serverContentPersistence?.OnUserIdChanged();
        }
    }

    public string? SessionId
    {
        get => globalParameters.SessionId;
        set => globalParameters.SessionId = value;
    }

    public void Setup(EnvironmentProperties environmentProperties, string userId, string sessionId)
    {
        UserId = userId;
        SessionId = sessionId;
        Setup(environmentProperties);
    }

    public void Setup(EnvironmentProperties environmentProperties)
    {
        // Replaced at every call, unlike what follows. Events already made keep the keys they were
        // made with.
        this.environmentProperties = environmentProperties;
        // A second subscription would put each analytics event into the queue twice.
        if (isSetup) return;

        OberranDatadogReporter.Instance.SendCounterMetric("tech_init", SampleRate.TenPercent, [], 1);
        serverContentPersistence = new ServerContentPersistence(Engine.App.DataFolder, this);
        EventDispatcher.GlobalInstance.AddSubscriber("analytics_event", (_, arguments) => OnAnalyticsEvent(arguments), this, ThreadPreference.MainThread);
        Logger.Info("Registered for Ad Analytics Events");
        Logger.Info("Oberran is set up");
        isSetup = true;
    }

    public void Start()
    {
        Logger.Info("Oberran starting");
        if (!isSetup)
        {
            Logger.Error("Oberran not initialized, cannot start");
            return;
        }
        if (Started)
        {
            Logger.Warning("Oberran was already started, exiting");
            return;
        }
        // Before the timer can run, so that the stored events are in the queue at the first tick.
        // They take their keys from the setup checked above.
        Deserialize();
        Started = true;
        ApplyTimerRule();
        Logger.Info("Oberran started");
    }

    public void Stop()
    {
        Logger.Info("Oberran stopping");
        if (!Started)
        {
            Logger.Warning("Oberran was already stopped, exiting");
            return;
        }
        // The order matters: late ticks must see the client stopped, packages under way must come
        // back, and only then is the queue written. Written earlier, the file would miss a package
        // that returns after a failure.
        Started = false;
        ApplyTimerRule();
        FinishTransmissions();
        Serialize();
        Logger.Info("Oberran stopped");
    }

    /// <summary>
    /// True means accepted, not delivered: the event may still wait in the queue or be on its way.
    /// </summary>
    public bool Queue(string eventType, string json)
    {
        Logger.Info($"Posting event {eventType} {json} to the queue");
        if (CreateEvent(eventType, json) is not { } created)
        {
            Logger.Error($"Failed to create event {eventType} {json}! Queue failed");
            return false;
        }
        if (vipEvents.Contains(eventType) && !isPendingUserId)
        {
            Run(() => Transmit([created], null));
            return true;
        }
        lock (events) events.Add(created);
        Logger.Info("Event queued", true);
        return true;
    }

    /// <summary>
    /// The random number runs from 0 to 99. At 25 the numbers 0 to 24 pass, 25 cases in 100; at 0
    /// none does, and 100 needs no draw.
    /// </summary>
    public bool ShouldQueue(uint queuePercentage) => queuePercentage == 100 || RandomNumberGenerator.GetInt32(100) < queuePercentage;

    public void TransmitWithResponse(string eventType, string json, TransmitResponseCallback? transmitResponseDelegate)
    {
        Logger.Info($"Preparing to transmit event {eventType} {json}", true);
        if (CreateEvent(eventType, json) is not { } created)
        {
            Logger.Error($"Failed to create event {eventType} {json}! TransmitWithResponse failed");
            transmitResponseDelegate?.Invoke(new TransmitResponse(TransmitResponseError.FailedToCreateEventBeforeTransmitting));
            return;
        }
        if (isPendingUserId)
        {
            // The callback hears of a failure, yet the event is kept and goes out later without a
            // further call. A caller that repeats it would have it sent twice.
            Logger.Info($"User id is pending, going to queue instead of transmit {eventType} {json}.");
            transmitResponseDelegate?.Invoke(new TransmitResponse(TransmitResponseError.FailedToTransmitPendingUserId));
            lock (events) events.Add(created);
            return;
        }
        Run(() => Transmit([created], transmitResponseDelegate));
    }

    private void Run(Func<Task> transmission)
    {
        lock (transmissions)
        {
            // Finished tasks are cleared at each new start, so the set does not grow with every
            // tick.
            transmissions.RemoveWhere(task => task.IsCompleted);
            var task = Task.Run(transmission);
            transmissions.Add(task);
            task.Forget();
        }
    }

    /// <summary>What is under way arrives, or comes back into the queue: nothing is lost, and nothing sent twice.</summary>
    private void FinishTransmissions()
    {
        Task[] running;
        // A copy, so that the lock is not held while waiting.
        lock (transmissions) running = [.. transmissions];
        if (WaitFor(running, LongestFarewell)) return;
        // Ends the requests still open; their packages return to the queue through Transmit's
        // catch.
        stopping.Cancel();
        WaitFor(running, LongestFarewell);
        // A cancelled source stays cancelled: without a new one, each request after another Start
        // would fail at once.
        stopping = new CancellationTokenSource();
    }

    private static bool WaitFor(Task[] tasks, TimeSpan time)
    {
        // Blocks the caller. WhenAny does not throw when a task has failed, and a failed or
        // cancelled task counts as completed; with no tasks the wait ends at once.
        Task.WhenAny(Task.WhenAll(tasks), Task.Delay(time, TimeProvider.System)).GetAwaiter().GetResult();
        return Array.TrueForAll(tasks, task => task.IsCompleted);
    }

    private void ApplyTimerRule()
    {
        // Both conditions are needed. The first tick comes a full interval after the change, so
        // each call during operation starts the five seconds afresh.
        var interval = Started && !isPendingUserId ? TransmissionInterval : Timeout.Infinite;
        timer.Change(interval, interval);
    }

    private Event? CreateEvent(string eventType, string? json)
    {
        // A missing session id or HMAC key is only counted, and the event is still made. A missing
        // API key or a body that is no object refuses it.
        if (string.IsNullOrEmpty(SessionId)) ReportMissingKey("session_id");
        if (environmentProperties is not null && environmentProperties.HmacKey is null) ReportMissingKey("hmac_key");
        if (environmentProperties?.ApiKey is null)
        {
            ReportMissingKey("api_key");
            Logger.Error($"Failed to create event {eventType}. Api key was not set");
            return null;
        }
        if (!IsObject(json))
        {
            Logger.Error($"Failed to create event {eventType}. The event does not contain a JSON object");
            return null;
        }
        // The globals are serialized now, so the event keeps the player and session of this moment
        // even if it is sent after a change. The brace's position allows for leading white space:
        // two spaces before it give 2.
        return new Event(
            globalParameters.Serialize(), eventType, json, environmentProperties.ApiKey, environmentProperties.HmacKey,
            json.IndexOf('{', StringComparison.Ordinal), Time.UtcNow.Ticks);
    }

    /// <summary>Events are spliced into the package as they stand: anything else would spoil those beside it.</summary>
    private static bool IsObject([NotNullWhen(true)] string? json) => json.AsSpan().TrimStart().StartsWith("{");

    /// <summary>
    /// Each message needs a name and a "payload" entry. The payload's kind is not checked here: one
    /// that does not serialize to an object is refused by CreateEvent.
    /// </summary>
    private void OnAnalyticsEvent(object?[] arguments)
    {
        if (arguments.FirstOrDefault() is not IReadOnlyDictionary<string, object?> message)
        {
            Logger.Error("The analytics payload is null!");
        }
        else if (message.GetValueOrDefault("event_name") is not string { Length: > 0 } name)
        {
            Logger.Error("The event type is null or empty!");
        }
        else if (!message.TryGetValue("payload", out var payload))
        {
            Logger.Error("The event contents are null or empty!");
        }
        else
        {
            var json = Json.Serialize(payload);
            Logger.Info($"Queuing event: {json} of type {name}");
            Queue(name, json);
        }
    }

    /// <summary>
    /// Sends the name of what is missing as a tag, never a key's value.
    /// </summary>
    private static void ReportMissingKey(string key) => OberranDatadogReporter.Instance.SendCounterMetric(
        "invalid_event_key", SampleRate.OnePercent, [OberranDatadog.Tag("missing_key", key)], 1);
}
