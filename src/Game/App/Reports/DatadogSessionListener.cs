/*
 * Turns the network manager's session events into login, disconnect and reconnect measurements.
 * The constructor subscribes, and StopListening ends it. Two time marks carry the state between
 * events: the start of the last login attempt and the last closing of the connection. Login
 * results are published on the global dispatcher, while the other two go straight to the reporter.
 */
using Dravik.UserProto;
using Engine;
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Net;
using Game.Session;

namespace Game.App;

/// <summary>Measures how sessions begin, fail, and come back after the connection was lost.</summary>
public sealed class DatadogSessionListener
{
    private readonly Reporter datadog;
    private readonly GameNetworkManager networkManager;
    private double? loginStart;
    /// <summary>
    /// Null while no loss is open. A failed attempt leaves it set, so the reconnect time spans the
    /// failures up to the next session.
    /// </summary>
    private double? lossTime;

    public DatadogSessionListener(Reporter datadog, GameNetworkManager networkManager)
    {
        this.datadog = datadog;
        this.networkManager = networkManager;
        RegisterListeners();
    }

    /// <summary>
    /// The constructor has called this already; one more call would make each event count twice.
    /// </summary>
    public void RegisterListeners()
    {
        networkManager.OnBeginSessionCreation += OnBeginSessionCreation;
        networkManager.OnSessionCreated += OnSessionCreated;
        networkManager.OnSessionCreateFailure += OnSessionCreateFailure;
        networkManager.OnCommClosed += OnCommClosed;
    }

    public void StopListening()
    {
        networkManager.OnBeginSessionCreation -= OnBeginSessionCreation;
        networkManager.OnSessionCreated -= OnSessionCreated;
        networkManager.OnSessionCreateFailure -= OnSessionCreateFailure;
        networkManager.OnCommClosed -= OnCommClosed;
    }

    /// <summary>
    /// Read anew for each event, as the user data may change between two logins. Without user data
    /// or a realm it is "guest".
    /// </summary>
    private static string Realm => UserService.UserData?.LoginRealm ?? "guest";

    private void OnBeginSessionCreation() => loginStart = Time.RealNow;

    private void OnSessionCreated(CreateSessionResponse response)
    {
        SendLoginMetric(true);
        if (lossTime is not { } loss) return;
        // Cleared so that a later session without a loss before it is not measured. A loss at 100
        // s and a session at 103.25 s give 3250 ms.
        lossTime = null;
        datadog.SendEvent(MetricType.Histogram, "reconnect_time", (int)((Time.RealNow - loss) * 1000), null, 1).Forget();
    }

    private void OnSessionCreateFailure(ConnectionError error)
    {
        SendLoginMetric(false);
        datadog.SendEvent(MetricType.Counter, "disconnect", 1, [new DataDogTag("realm", Realm), new DataDogTag("reason", error.Reason.ToString())], 1).Forget();
    }

    private void OnCommClosed(CommCloseReason reason) => lossTime = Time.RealNow;

    private void SendLoginMetric(bool success)
    {
        // A result without a begun attempt has no duration and is not published.
        if (loginStart is { } start) GlobalEventDispatcher.Publish(new LoginUpdateEvent(Realm, success, (float)(Time.RealNow - start)));
    }
}
