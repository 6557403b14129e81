using Engine;

namespace Foundation.Core;

/// <summary>
/// The program's frames, focus, pause and end as events. Any thread may subscribe; they are raised on the main thread. A subscriber that
/// fails keeps no other from saving what it holds.
/// </summary>
public sealed class ApplicationEvents : SingletonBehaviour<ApplicationEvents>
{
    private static GameLoop? endedLoop;

    private bool? previousPauseState;

    public event Action? Updated;
    public event Action<bool>? Focused;

    /// <summary>Only when the state changes.</summary>
    public event Action<bool>? Paused;
    public event Action? Quitting;

    public static bool IsQuitting => endedLoop?.IsLatest == true;

    protected override void OnCreated()
    {
        base.OnCreated();
        GameLoop.Current.Quitting += OnApplicationQuitting;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        GameLoop.Current.Quitting -= OnApplicationQuitting;
    }

    protected override void OnFrame() => Updated.RaiseGuarded(this);

    protected override void OnAppFocus(bool focused) => Focused.RaiseGuarded(this, focused);

    protected override void OnAppPause(bool paused)
    {
        if (previousPauseState == paused) return;
        previousPauseState = paused;
        Paused.RaiseGuarded(this, paused);
    }

    protected override void OnAppQuit()
    {
        base.OnAppQuit();
        Quitting.RaiseGuarded(this);
    }

    private static void OnApplicationQuitting() => endedLoop = GameLoop.Current;
}
