/*
 * Keeps the view that Show took for a card, so that Cleanup can destroy it when the controller
 * asks.
 */
using Engine;

namespace Game.Packs;

/// <summary>Reveals a card that rides out of the pack.</summary>
internal abstract class GachaCardSequence(TimelinePlayer director, RewardViews views) : IGachaOpeningSequence
{
    private GachaCardRewardView? rewardViewInstance;

    public TimelinePlayer Director => director;

    public abstract bool CanHandle(IGachaCardData? card, int currentRewardIndex, int totalRewardCount);

    public abstract void Handle(PackComponentContainer packComponentContainer, IGachaCardData? card);

    public void Cleanup()
    {
        if (rewardViewInstance.Exists()) rewardViewInstance.Owner.Destroy();
    }

    /// <summary>
    /// Replaces the reference without destroying the earlier view, so Cleanup must come first.
    /// </summary>
    protected void Show(IGachaCardData card) => rewardViewInstance = views.Take(card);
}
