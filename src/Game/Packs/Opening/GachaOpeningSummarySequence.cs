using Engine;
using Foundation.Ui;

namespace Game.Packs;

/// <summary>The last look at all that the pack has brought.</summary>
internal sealed class GachaOpeningSummarySequence(TimelinePlayer summarySequenceDirector) : IGachaOpeningSequence
{
    private GachaOpeningSummaryWindow? summaryWindow;

    public event Action? OnCollectPress;

    public TimelinePlayer Director => summarySequenceDirector;

    public bool CanHandle(IGachaCardData? card, int currentRewardIndex, int totalRewardCount) => currentRewardIndex == totalRewardCount;

    /// <summary>Opens the window, of which nothing shows before its time: it must be there when the player taps.</summary>
    public async Task PrepareAsync() => summaryWindow = await GameUIManager.Instance.EnterAsync<GachaOpeningSummaryWindow>()
        ?? throw new InvalidOperationException("The summary of another pack is still open.");

    public void Handle(PackComponentContainer packComponentContainer, IGachaCardData? card)
    {
        summarySequenceDirector.Bind("Window", summaryWindow!.Animator.Owner);
        summarySequenceDirector.Play();
    }

    public void Fill(GachaPackRewards rewards) =>
        summaryWindow!.SetupAsync(new GachaOpeningSummaryWindowData(OnCollectPressed, rewards)).Forget();

    public void Cleanup()
    {
        if (summaryWindow.Exists()) GameUIManager.Instance.ExitAsync(summaryWindow).Forget();
        summaryWindow = null;
    }

    private void OnCollectPressed()
    {
        Cleanup();
        OnCollectPress?.Invoke();
    }
}
