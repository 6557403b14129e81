using Engine;

namespace Game.Packs;

/// <summary>A countdown for each slot, in real time.</summary>
public sealed class SlotTimerScheduler(Action<uint> slotTimerFinished)
{
    private readonly Dictionary<uint, CancellationTokenSource> cancellationTokenSources = [];

    /// <summary>Takes the place of an earlier countdown. Even one whose time has passed ends later than this call.</summary>
    public async Task Schedule(uint slotIndex, double timeLeftInSeconds)
    {
        Cancel(slotIndex);
        using var source = cancellationTokenSources[slotIndex] = new CancellationTokenSource();
        if (await Wait.Seconds(Math.Max(0, timeLeftInSeconds), source.Token, TimeKind.Unscaled).QuietCancel()) return;
        cancellationTokenSources.Remove(slotIndex);
        slotTimerFinished(slotIndex);
    }

    public void Cancel(uint slotIndex)
    {
        if (cancellationTokenSources.Remove(slotIndex, out var source)) source.Cancel();
    }
}
