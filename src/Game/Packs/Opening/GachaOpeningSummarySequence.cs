using Engine;
using Foundation.Ui;

namespace Game.Packs;

/// <summary>The last look at all that the pack has brought.</summary>
internal sealed class GachaOpeningSummarySequence(TimelinePlayer summarySequenceDirector) : IGachaOpeningSequence
{
    private Task<GachaOpeningSummaryWindow?>? entry;
    private GachaOpeningSummaryWindow? summaryWindow;

    public event Action? OnCollectPress;

    public TimelinePlayer Director => summarySequenceDirector;

    public bool CanHandle(IGachaCardData? card, int currentRewardIndex, int totalRewardCount) => currentRewardIndex == totalRewardCount;

    /// <summary>Opens the window, of which nothing shows yet: it is there when the player taps.</summary>
    public void Prepare() => entry ??= GameUIManager.Instance.EnterAsync<GachaOpeningSummaryWindow>();

    public async Task Handle(PackComponentContainer packComponentContainer, IGachaCardData? card)
    {
        Prepare();
        summaryWindow = await entry! ?? throw new InvalidOperationException("The summary of another pack is still open.");
        summarySequenceDirector.Bind("Window", summaryWindow.Animator.Owner);
        summarySequenceDirector.Play();
    }

    public void Fill(GachaPackRewards rewards) =>
        summaryWindow!.SetupAsync(new GachaOpeningSummaryWindowData(OnCollectPressed, rewards)).Forget();

    public void Cleanup()
    {
        if (entry is not null) GameUIManager.Instance.ExitAsync<GachaOpeningSummaryWindow>().Forget();
        entry = null;
    }

    private void OnCollectPressed()
    {
        Cleanup();
        OnCollectPress?.Invoke();
    }
}
