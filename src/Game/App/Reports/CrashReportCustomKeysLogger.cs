/*
 * Writes custom keys to the crash reporter, so that a crash carries the last states, windows,
 * scenes and selected object. Nothing is written before Initialize, which subscribes to the events
 * of the states manager, the window manager, the scenes and the application. State and window
 * events shift a pair of names and then rewrite one common block of keys, while the other handlers
 * set a single key. The selection has no event here, so Update polls it in each frame until
 * OnDisable ends the subscriptions.
 */
using System.Globalization;
using Engine;
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Ui;
using Game.Session;

namespace Game.App;

/// <summary>Keeps the crash reporter told where the player is.</summary>
public sealed class CrashReportCustomKeysLogger(ZoStatesManager statesManager, GameUIManager gameUIManager, GameNetworkManager gameConnectionManager)
{
    /// <summary>
    /// Static, so the path outlives one logger and is compared across instances.
    /// </summary>
    private static string? lastClickedButtonPath;

    private SceneObject? lastSelected;
    private string previousState = "", newState = "";
    private string previousUIState = "", newUIState = "";

    public bool IsInitialized { get; private set; }

    /// <summary>
    /// Call it once, after the reporter itself was initialized: a second call would add the
    /// handlers again.
    /// </summary>
    public void Initialize()
    {
        IsInitialized = true;
        SubscribeToEvents();
    }

    public void Update()
    {
        if (IsInitialized) UpdateLastButton();
    }

    public void OnDisable() => UnsubscribeToEvents();

    /// <summary>
    /// The invariant culture keeps values alike on all devices: 12.5 is written "12.5" also where
    /// the comma is the decimal sign.
    /// </summary>
    private static void Set(string key, object value) =>
        CrashReports.Reporter.SetCustomKey(key, Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");

    private void UpdateLastButton()
    {
        var selected = EventSystem.Current?.Selected;
        // PERF: this runs in every frame, and a path is put together each time.
        if (selected == lastSelected) return;
        lastSelected = selected;
        // When the selection is cleared, the key keeps the last path. Selecting A, then nothing,
        // then A again sets it once, since the path is still the same.
        if (selected?.Transform.GetPath() is not { } path || path == lastClickedButtonPath) return;
        lastClickedButtonPath = path;
        Set("Last Button Clicked", lastClickedButtonPath);
    }

    private void SubscribeToEvents()
    {
        statesManager.AddEnterEventListener(OnAnyStateEnter);
        gameUIManager.StateUpdated += OnUIStateUpdated;
        GameLoop.Current.Scenes.Loaded += OnSceneLoaded;
        GameLoop.Current.Scenes.Unloaded += OnSceneUnloaded;
        ApplicationEvents.Instance.Focused += OnApplicationFocusChanged;
        ApplicationEvents.Instance.Paused += OnApplicationPaused;
    }

    private void UnsubscribeToEvents()
    {
        statesManager.RemoveEnterEventListener(OnAnyStateEnter);
        gameUIManager.StateUpdated -= OnUIStateUpdated;
        GameLoop.Current.Scenes.Loaded -= OnSceneLoaded;
        GameLoop.Current.Scenes.Unloaded -= OnSceneUnloaded;
        // The application events may be gone already at this point, so they come last and the
        // return skips nothing else.
        if (ApplicationEvents.Instance is not { } events) return;
        events.Focused -= OnApplicationFocusChanged;
        events.Paused -= OnApplicationPaused;
    }

    private void OnAnyStateEnter(StateEventArgs args, ZoStatesManager manager)
    {
        var name = args.State.GetType().Name;
        // Entering the same type again must not shift the pair, or both names would be equal.
        // Login, Login, MainMenu leaves Login as previous and MainMenu as current.
        if (name == newState) return;
        (previousState, newState) = (newState, name);
        UpdateCrashReportStateKeys();
    }

    private void OnUIStateUpdated(object? sender, GameUIManager.StateUpdatedEventArgs args)
    {
        // Only windows that come in count, and of several that enter together only the first gives
        // its name. A null or empty list changes nothing.
        if (args.State != GameUIManager.State.EnteringUIs || args.Components?.FirstOrDefault()?.Owner.Name is not { } name || name == newUIState) return;
        (previousUIState, newUIState) = (newUIState, name);
        UpdateCrashReportStateKeys();
    }

    /// <summary>
    /// Rewrites the whole block on each change, so seconds and connection are those of the last
    /// change of state or window, not of the crash.
    /// </summary>
    private void UpdateCrashReportStateKeys()
    {
        if (!IsInitialized) return;
        Set("Previous State", previousState);
        Set("Current State", newState);
        Set("UI Previous State", previousUIState);
        Set("UI Current State", newUIState);
        Set("Seconds Elapsed for Session", Time.RealNow);
        Set("InternalBuild", false);
        Set("Was Connected to Internet", gameConnectionManager.IsConnected);
    }

    private static void OnSceneLoaded(Scene scene, LoadMode mode) => Set("Last Scene Loaded", scene.Name);

    private static void OnSceneUnloaded(Scene scene) => Set("Last Scene Unloaded", scene.Name);

    private static void OnApplicationFocusChanged(bool focused) => Set("Application was Focused", focused);

    private static void OnApplicationPaused(bool paused) => Set("Application Paused", paused);
}
