using Engine;

namespace Foundation.Core;

/// <summary>Moves every time source once a frame. Its master drives the engine's own clock and stands still while the program is paused.</summary>
public sealed class TimeManager : SingletonBehaviour<TimeManager>
{
    [Serialized] private bool avoidApplicationPause;
    [Serialized] private bool avoidApplicationFocus;
    [Serialized] internal Signal onGamePaused = Signal.CreateVoid();
    [Serialized] internal Signal onGameResumed = Signal.CreateVoid();

    private readonly List<TimeSource> sources = [];
    private TimeSource? masterSource;
    private bool appIsPaused;
    private bool appIsFocused = true;

    public static float Time => Instance.masterSource!.TotalTime;

    public static float DeltaTime => Instance.masterSource!.DeltaTime;

    public TimeSource? MasterSource
    {
        get => masterSource;
        set
        {
            masterSource = value;
            if (value is null) return;
            Engine.Time.FixedStep = value.fixedDeltaTime;
            Engine.Time.MaximumStep = value.maxDeltaTime;
        }
    }

    public void AddSource(TimeSource source) => sources.Add(source);

    public void RemoveSource(TimeSource source) => sources.Remove(source);

    protected override void OnCreated()
    {
        base.OnCreated();
        masterSource = Owner.AddComponent<TimeSource>();
    }

    protected override void OnStarted()
    {
        masterSource!.fixedDeltaTime = Engine.Time.FixedStep;
        masterSource.maxDeltaTime = Engine.Time.MaximumStep;
    }

    protected override void OnAppPause(bool paused)
    {
        if (avoidApplicationPause || paused == appIsPaused) return;
        appIsPaused = paused;
        PauseMaster(paused);
    }

    protected override void OnAppFocus(bool focused)
    {
        if (focused == appIsFocused) return;
        // Only to stop: what stands still goes on with the focus, also when the game runs in the background by now.
        if (!focused && (avoidApplicationFocus || Engine.App.RunsInBackground)) return;
        appIsFocused = focused;
        PauseMaster(!focused);
    }

    protected override void OnFrame()
    {
        foreach (var source in sources) source.UpdateTime();
    }

    private void PauseMaster(bool paused)
    {
        if (paused) masterSource?.Pause();
        else masterSource?.Resume();
    }
}
