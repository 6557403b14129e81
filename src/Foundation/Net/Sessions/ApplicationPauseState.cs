namespace Foundation.Net;

/// <summary>Tells whether the application has been in the background for too long. Asked on any thread.</summary>
public sealed class ApplicationPauseState(TimeProvider? clock = null)
{
    // Not the clock of the frames: it stands still while no frames run.
    private readonly TimeProvider clock = clock ?? TimeProvider.System;

    private volatile int minPauseTime;
    private volatile bool isPaused;
    private volatile bool isEnabled = true;
    private long lastChange;

    /// <summary>Shorter pauses do not count; 0: none counts. In milliseconds.</summary>
    public int MinPauseTime { get => minPauseTime; set => minPauseTime = value; }

    /// <summary>Milliseconds since the last pause or resume.</summary>
    public double PauseTime => clock.GetElapsedTime(Interlocked.Read(ref lastChange)).TotalMilliseconds;

    public void Pause(bool pauseStatus)
    {
        Interlocked.Exchange(ref lastChange, clock.GetTimestamp());
        isPaused = pauseStatus;
    }

    public bool IsPaused() => isEnabled && isPaused && MinPauseTime >= 1 && PauseTime > MinPauseTime;

    public void DisableTimeout() => isEnabled = false;

    public void EnableTimeout() => isEnabled = true;

    internal void OnAppPause(bool pauseStatus) => Pause(pauseStatus);
}
