using Engine;

namespace Foundation.Ui;

/// <summary>A label that counts down.</summary>
public sealed class StandardTimer : Component
{
    private const double RefreshInterval = 0.25;

    /// <summary>So many seconds the ticks may fall behind the clock on the wall: a computer that sleeps stops them.</summary>
    private const double LargestDelay = 1;

    [Serialized] private Label? timerText;

    private DateTime originalEndDateTime;
    private double timeLeftInSeconds;
    private Action? onTimerEnded;
    private Action<int>? onTimerUpdate;
    private IStringTimeFormatter currentFormatter = new DefaultTimeFormatter();
    private CancellationTokenSource? ticking;

    /// <summary>Goes on with the countdown that a pause of the application interrupted.</summary>
    private Action? resume;

    [Serialized] public bool CancelOnDisable { get; set; } = true;

    [Serialized] public bool CancelOnDestroy { get; set; }

    public void SetTimerText(string text) => timerText?.Text = text;

    /// <summary>Replaces a running countdown. The update gets the whole seconds shown.</summary>
    public void StartTimer(double timeLeftInSeconds, Action? onTimerEnded = null, Action<int>? onTimerUpdate = null)
    {
        Cancel();
        originalEndDateTime = Time.UtcNow.AddSeconds(timeLeftInSeconds);
        this.timeLeftInSeconds = timeLeftInSeconds;
        this.onTimerEnded = onTimerEnded;
        this.onTimerUpdate = onTimerUpdate;
        ticking = new CancellationTokenSource();
        TickAsync(ticking.Token).Forget();
    }

    /// <param name="endDateTime">In UTC; may have passed.</param>
    public void StartTimer(DateTime endDateTime, Action? onTimerEnded = null, Action<int>? onTimerUpdate = null) =>
        StartTimer((endDateTime - Time.UtcNow).TotalSeconds, onTimerEnded, onTimerUpdate);

    /// <summary>Counts from the next tick.</summary>
    public void ChangeFormatter(IStringTimeFormatter newFormatter) => currentFormatter = newFormatter;

    /// <summary>The label keeps its text; no callback runs any more.</summary>
    public void Cancel()
    {
        ticking?.Cancel();
        ticking = null;
        onTimerEnded = null;
        onTimerUpdate = null;
    }

    protected override void OnDeactivated()
    {
        if (CancelOnDisable) Cancel();
    }

    protected override void OnDestroyed()
    {
        if (CancelOnDestroy) Cancel();
    }

    /// <summary>The countdown ends by the clock on the wall, however long the application rested.</summary>
    protected override void OnAppPause(bool paused)
    {
        if (paused && ticking is not null)
        {
            var (end, ended, update) = (originalEndDateTime, onTimerEnded, onTimerUpdate);
            resume = () => StartTimer(end, ended, update);
            Cancel();
        }
        else if (!paused && resume is { } goOn)
        {
            resume = null;
            goOn();
        }
    }

    private async Task TickAsync(CancellationToken cancelled)
    {
        // Ticks keep to a grid, or frames that come late would add up.
        for (var due = Time.Now; ; due += RefreshInterval)
        {
            await Wait.Seconds(due - Time.Now, cancelled);
            Tick(cancelled);
        }
    }

    private void Tick(CancellationToken cancelled)
    {
        timeLeftInSeconds -= RefreshInterval;
        if ((originalEndDateTime - Time.UtcNow).TotalSeconds is var left && left < timeLeftInSeconds - LargestDelay) timeLeftInSeconds = left;
        var shown = (int)Math.Ceiling(timeLeftInSeconds);
        SetTimerText(currentFormatter.Format(shown));
        onTimerUpdate.RaiseGuarded(this, shown);
        if (cancelled.IsCancellationRequested || timeLeftInSeconds > 0) return;

        var ended = onTimerEnded;
        Cancel();
        ended.RaiseGuarded(this);
    }
}
