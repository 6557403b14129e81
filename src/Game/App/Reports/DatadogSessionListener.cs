using System.Diagnostics;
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
    private Stopwatch? loginStopwatch;
    private Stopwatch? reconnectStopwatch;

    public DatadogSessionListener(Reporter datadog, GameNetworkManager networkManager)
    {
        this.datadog = datadog;
        this.networkManager = networkManager;
        networkManager.OnBeginSessionCreation += OnBeginSessionCreation;
        networkManager.OnSessionCreated += OnSessionCreated;
        networkManager.OnSessionCreateFailure += OnSessionCreateFailure;
        networkManager.OnCommClosed += OnCommClosed;
    }

    public void StopListening()
    {
        loginStopwatch?.Stop();
        networkManager.OnBeginSessionCreation -= OnBeginSessionCreation;
        networkManager.OnSessionCreated -= OnSessionCreated;
        networkManager.OnSessionCreateFailure -= OnSessionCreateFailure;
        networkManager.OnCommClosed -= OnCommClosed;
    }

    private static string Realm => UserService.UserData?.LoginRealm ?? "guest";

    private void OnBeginSessionCreation() => loginStopwatch = Stopwatch.StartNew();

    private void OnSessionCreated(CreateSessionResponse response)
    {
        SendLoginMetric(true);
        if (reconnectStopwatch is not { IsRunning: true } reconnect) return;
        reconnect.Stop();
        datadog.SendEvent(MetricType.Histogram, "reconnect_time", (int)reconnect.ElapsedMilliseconds, null, 1).Forget();
    }

    private void OnSessionCreateFailure(ConnectionError error)
    {
        SendLoginMetric(false);
        datadog.SendEvent(MetricType.Counter, "disconnect", 1, [new DataDogTag("realm", Realm), new DataDogTag("reason", error.Reason.ToString())], 1).Forget();
    }

    private void OnCommClosed(CommCloseReason reason) => reconnectStopwatch = Stopwatch.StartNew();

    private void SendLoginMetric(bool success)
    {
        if (loginStopwatch is null) return;
        loginStopwatch.Stop();
        GlobalEventDispatcher.Publish(new LoginUpdateEvent(Realm, success, loginStopwatch.ElapsedMilliseconds / 1000f));
    }
}
