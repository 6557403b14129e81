using Engine;

namespace Game.Core;

/// <summary>What happens to the application, for everybody who is no component. All events are raised on the main thread.</summary>
public sealed class ApplicationEvents : SingletonBehaviour<ApplicationEvents>
{
    private bool? previousPauseState;

    public event Action? Updated;
    public event Action<bool>? Focused;

    /// <summary>Raised when the state changes, and the first time that it is known.</summary>
    public event Action<bool>? Paused;

    public event Action? Quitting;

    /// <summary>True from the end of the last frame on.</summary>
    public static bool IsQuitting { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        IsQuitting = false;
        GameLoop.Current.Quitting += OnApplicationQuitting;
    }

    protected override void OnDestroyed() => GameLoop.Current.Quitting -= OnApplicationQuitting;

    protected override void OnFrame() => Updated?.Invoke();

    protected override void OnAppFocus(bool hasFocus) => Focused?.Invoke(hasFocus);

    protected override void OnAppPause(bool pauseStatus)
    {
        if (previousPauseState == pauseStatus)
            return;
        Paused?.Invoke(pauseStatus);
        previousPauseState = pauseStatus;
    }

    protected override void OnAppQuit()
    {
        base.OnAppQuit();
        Quitting?.Invoke();
    }

    private static void OnApplicationQuitting() => IsQuitting = true;
}
