/*
 * Turns game moments (first login, the tutorial's end, long play) into attribution events and
 * remembers per player which have gone out. InitializeInternal starts the tracker one frame later,
 * while OnStarted subscribes to the analytics client's server responses. The first response
 * reports the login, starts the play-time count and opens purchase tracking; later ones only check
 * the login again. TrackOnce is the gate for the one-time events, and the SaveData property picks
 * the record of the player now logged in, so code here reads the property and not the field behind
 * it.
 */
using System.Collections;
using Engine;
using Foundation.Core;

namespace Foundation.Analytics;

/// <summary>The events that the company's games send in common: login, the tutorial's end, a long time of play, purchases.</summary>
public abstract partial class SharedAttributionManager<T> : AttributionManager<T>, GameCallbacksDelegate where T : SharedAttributionManager<T>
{
    /// <summary>
    /// In seconds. Counting in steps of 60, the usual limit takes 75 steps and the faster one 5.
    /// </summary>
    private const int TimeToSendSession = 4500, TimeToSendFasterSession = 300, SessionStep = 60;

    private static readonly Dictionary<string, string> NoParameters = [];

    [Serialized] private string androidPublicKey = "";
    [Serialized] private string iosAppID = "";

    private AttributionSaveData attributionSaveData = new();
    /// <summary>
    /// Id of the player to whom attributionSaveData belongs; null until the first one is known.
    /// </summary>
    private string? saveDataOwner;
    private bool liveEnvironmentOverride;
    private bool sessionTimeOverride;
    /// <summary>
    /// Set by the first server response, so the play-time count and the purchase setup start once
    /// however many responses follow.
    /// </summary>
    private bool isInitialized;
    private int timeToSend = TimeToSendSession;

    /// <summary>
    /// Without a router the comparison is with null and gives false, so an unknown environment
    /// counts as not live.
    /// </summary>
    protected override bool IsInLiveEnvironment =>
        liveEnvironmentOverride || BuildEnvironmentRouter.Instance?.BuildEnvironment == BuildEnvironment.Production;

    protected override float PurchaseVerificationTimeoutSeconds => 10;
    protected override int IOSATTAuthorizationWaitingTimeoutSeconds => 0;
    protected override GameCallbacksDelegate GameCallbacksDelegate => this;

    [DebuggableAction("Report as in production", "Attribution, before the login")]
    public void SetAsLiveEnvironment() => liveEnvironmentOverride = true;

    /// <summary>
    /// CountSessionTime reads this once as it starts, so a call after the first server response
    /// changes nothing.
    /// </summary>
    [DebuggableAction("Call 5 minutes a long session", "Attribution, before the login")]
    public void SetSessionDurationCheckToFiveMinutes() => sessionTimeOverride = true;

    public void OnTutorialCompleted() => TrackOnce(SaveData.TutorialCompletedEventData, "TrackTutorialCompleted", "tutorial_completed", NoParameters);

    /// <summary>
    /// A coroutine, because the report has to wait for the analytics client to start.
    /// </summary>
    public virtual void OnConversionDataSuccess(string conversionData) => StartRoutine(ReportConversion(conversionData));

    public virtual void OnConversionDataFail(string error) => AttributionLogger.Log("OnConversionDataError: " + error);

    public virtual void OnAppOpenAttributionSuccess(string attributionData) => AttributionLogger.Log("OnAppOpenAttributionSuccess");

    public virtual void OnAppOpenAttributionFail(string error) => AttributionLogger.Log("OnAppOpenAttributionFail");

    protected abstract void ReportUaTrackerEvent(string? adGroup, string adId, string? campaign, string network);

    protected override void OnStarted()
    {
        EventDispatcher.GlobalInstance.AddSubscriber(
            ServerResponse.EventDispatcherEventName, (_, arguments) => OnOberranResponseReceived(arguments), this, ThreadPreference.MainThread);
        ZoDebugger.Register(this);
    }

    protected override void OnDestroyed()
    {
        EventDispatcher.GlobalInstance.RemoveSubscriber(this);
        base.OnDestroyed();
    }

    protected override void OnAppQuit()
    {
        base.OnAppQuit();
        Save();
    }

    protected void InitializeInternal() => StartRoutine(InitializeNextFrame());

    // The record belongs to one player: when another has logged in, his own is read first.
    private AttributionSaveData SaveData
    {
        get
        {
            // With nobody logged in the record stays as it is. Example: player 7 comes first and
            // has no stored record, so he keeps what was gathered; when 8 follows, 7's record is
            // saved and 8 gets his stored one or an empty one.
            var current = UserService.UserData?.UserId;
            if (string.IsNullOrEmpty(current) || current == saveDataOwner) return attributionSaveData;
            if (saveDataOwner is not null) attributionSaveData.Save(saveDataOwner);
            // What was begun before anybody was known goes to the first player, unless he has a record already.
            if (AttributionSaveData.Load(current) is { } stored) attributionSaveData = stored;
            else if (saveDataOwner is not null) attributionSaveData = new AttributionSaveData();
            // Changed last: the steps above need the former owner's id to save his record and to
            // tell a first player from a later one.
            saveDataOwner = current;
            return attributionSaveData;
        }
    }

    private IEnumerator InitializeNextFrame()
    {
        // Logging is set up before Initialize, so that what the tracker logs while it starts
        // already follows these settings.
        AttributionLogger.SetLogsEnabled(!IsInLiveEnvironment);
        AttributionLogger.SetLogger(Log.Info);
        AttributionLogger.SetLoggerError(Log.Error);
        yield return null;
        Initialize(androidPublicKey, iosAppID, "");
    }

    private void OnOberranResponseReceived(object?[] arguments)
    {
        if (arguments.FirstOrDefault() is not ServerResponse) return;
        // Another player may have logged in since the last answer.
        TrackLogin();
        if (isInitialized) return;
        isInitialized = true;
        if (!SaveData.SessionDuration4500EventData.IsSent) StartRoutine(CountSessionTime());
        SetupForInAppPurchaseTracking();
    }

    private void TrackLogin()
    {
        // Realms outside these three, and a missing one, are reported as "unknown", which keeps
        // the event's values to four.
        var realm = UserService.UserData?.LoginRealm is "guest" or "facebook" or "apple" ? UserService.UserData.LoginRealm : "unknown";
        TrackOnce(SaveData.LoginEventDataEventData, "TrackLogin", "login", new Dictionary<string, string> { ["realm"] = realm });
    }

    private IEnumerator CountSessionTime()
    {
        timeToSend = sessionTimeOverride ? TimeToSendFasterSession : TimeToSendSession;
        do
        {
            // Time is added only after a full step, so up to a minute of play is not counted when
            // the program ends. The property is read anew each time: after a change of player the
            // seconds go to the new one's record.
            yield return new WaitForSeconds(SessionStep);
            SaveData.AddSecondsToSession(SessionStep);
            AttributionLogger.Log($"SendSessionDurationIfNeeded - TotalSessionInSeconds: {SaveData.TotalSessionInSeconds} CorrectTimeToSend: {timeToSend}");
        }
        while (SaveData.TotalSessionInSeconds < timeToSend);
        TrackOnce(SaveData.SessionDuration4500EventData, "TrackSessionsDuration", "sessions_duration_4500", NoParameters);
    }

    private IEnumerator ReportConversion(string conversionData)
    {
        AttributionLogger.Log("OnConversionDataSuccess: " + conversionData);
        var data = Sdk.ParseConversionData(conversionData);
        string? Value(string key) => data.GetValueOrDefault(key)?.ToString();
        // The answer can come before the client has started; the tracker event is held back until
        // it has.
        yield return new WaitUntil(() => Oberran.Instance.Started);
        ReportUaTrackerEvent(Value("adset"), Value("adgroup_id") ?? "ad_id_test", Value("campaign"), Value("media_source") ?? "organic");
    }

    /// <summary>
    /// Sends an event unless the given record entry is marked as sent. The mark is saved at once,
    /// so a later run does not send the event again.
    /// </summary>
    private void TrackOnce(AttributionEventData once, string line, string eventName, IReadOnlyDictionary<string, string> parameters)
    {
        if (once.IsSent) return;
        AttributionLogger.Log(line);
        TrackCustomEvent(eventName, parameters);
        once.MarkAsSent();
        Save();
    }

    private void Save()
    {
        // Without a user id nothing is written; the record stays in memory until SaveData finds an
        // owner for it.
        if (UserService.UserData?.UserId is { Length: > 0 } userId) SaveData.Save(userId);
    }
}
