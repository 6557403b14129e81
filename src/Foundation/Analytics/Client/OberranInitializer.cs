/*
 * Each session response that arrives through the DravikComm listener sets up the analytics client
 * for that player and session, starts it and reports the client_init event. After that the client
 * stops and starts with the pauses of the app, and the waiting callbacks run last. The state is
 * static, so callbacks may be added before any instance exists.
 */
using Dravik.UserProto;
using Engine;
using Foundation.Core;
using Foundation.Net;

namespace Foundation.Analytics;

/// <summary>Starts the analytics client when a session has told who the player is.</summary>
public sealed class OberranInitializer : Component
{
    private static Action? onInitializeCompletedEvent;
    private static bool isInitialized;

    /// <summary>Runs the callback once analytics is up. One that comes later runs at once, and again when the next session begins.</summary>
    public static void AddOnInitializeEvent(Action callback)
    {
        if (isInitialized) callback();
        onInitializeCompletedEvent += callback;
    }

    public void Construct(DravikComm dravikComm) =>
        dravikComm.AddMessageListener<CreateSessionResponse>(response => Initialize(response.UserId, response.AnalyticsSessionId));

    protected override void OnAppQuit() => Oberran.Instance.Stop();

    private static void Initialize(string userId, string sessionId)
    {
        InitializeLogging();
        var environment = BuildEnvironmentRouter.Instance!.BuildEnvironment == BuildEnvironment.Production ? "production" : "staging";
        if (EnvironmentsDefinition.GetEnvironmentProperties(environment) is not { } properties)
        {
            // The callbacks stay queued on this way out, and a later session with keys still runs
            // them.
            Log.Error($"Analytics has no keys for the environment \"{environment}\".");
            return;
        }
        Oberran.Instance.Setup(properties, userId, sessionId);
        Oberran.Instance.Start();
        OberranEventFactory.ReportClientInitEvent();
        // Removing the handler first keeps it attached once, however many sessions begin.
        ApplicationEvents.Instance.Paused -= OnPaused;
        ApplicationEvents.Instance.Paused += OnPaused;
        OnInitializeCompleted();
    }

    private static void InitializeLogging()
    {
        var logger = Oberran.Instance.Logger;
        logger.LogInfo = logger.LogWarnings = logger.LogErrors = Debug.IsDebugBuild;
        logger.UseEngineLog = false;
    }

    private static void OnInitializeCompleted()
    {
        isInitialized = true;
        // The list is emptied before the calls, so a callback that registers another during its
        // run leaves that one in place for the next session instead of having it wiped.
        var callbacks = onInitializeCompletedEvent;
        onInitializeCompletedEvent = null;
        callbacks?.Invoke();
    }

    private static void OnPaused(bool paused)
    {
        if (paused) Oberran.Instance.Stop();
        else Oberran.Instance.Start();
    }
}
