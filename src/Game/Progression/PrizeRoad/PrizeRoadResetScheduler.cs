using Engine;

namespace Game.Progression;

/// <summary>Counts down in real time, also while the game stands still.</summary>
public sealed class PrizeRoadResetScheduler(Action slotTimerFinished)
{
    private CancellationTokenSource? cancellationTokenSource;

    /// <summary>Takes the place of an earlier countdown. A time that has passed starts none.</summary>
    public async Task Schedule(double timeLeftInSeconds)
    {
        if (timeLeftInSeconds <= 0) return;
        Cancel();
        cancellationTokenSource = new CancellationTokenSource();
        if (await Wait.Seconds(timeLeftInSeconds, cancellationTokenSource.Token, TimeKind.Unscaled).QuietCancel()) return;
        cancellationTokenSource = null;
        slotTimerFinished();
    }

    public void Cancel() => cancellationTokenSource?.Cancel();
}
