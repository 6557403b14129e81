/*
 * Handles rewards after the first that are not new footballers: one class for those in the middle,
 * one for the last. Handle starts the timeline and effects but shows no card yet; the timeline's
 * signal does that through UpdatePoppingRewardVisual.
 */
using Engine;
using Game.Footballers;

namespace Game.Packs;

/// <summary>The pack throws its next card, which is celebrated by its rarity.</summary>
internal class GachaOpeningConsecutiveSequence(TimelinePlayer director, RewardViews views, RarityReveals reveals)
    : GachaCardSequence(director, views), IGachaOpeningSequenceRewardPop
{
    private IGachaCardData? reward;

    /// <summary>
    /// Of five rewards, indexes 1 to 3 belong here; 0 and 4 do not.
    /// </summary>
    public override bool CanHandle(IGachaCardData? card, int currentRewardIndex, int totalRewardCount) =>
        card is not null and not FootballerGachaCardData { IsNew: true } && currentRewardIndex > 0 && currentRewardIndex < totalRewardCount - 1;

    public override void Handle(PackComponentContainer packComponentContainer, IGachaCardData? card)
    {
        reward = card!;
        Director.Play();
        reveals.Play(reward, packComponentContainer.Foil);
        GachaSoundPlayer.PlaySoundBasedOnProductId(reward.ProductId);
    }

    /// <summary>
    /// Must follow Handle, which sets the reward.
    /// </summary>
    public void UpdatePoppingRewardVisual() => Show(reward!);
}

/// <summary>The same for the last card, after which the pack falls away.</summary>
internal sealed class GachaOpeningFinalSequence(TimelinePlayer lastCardSequenceDirector, RewardViews views, RarityReveals reveals)
    : GachaOpeningConsecutiveSequence(lastCardSequenceDirector, views, reveals)
{
    /// <summary>
    /// A single reward has index 0 and fits here too, but the controller asks the first sequence
    /// before this one.
    /// </summary>
    public override bool CanHandle(IGachaCardData? card, int currentRewardIndex, int totalRewardCount) =>
        card is not null and not FootballerGachaCardData { IsNew: true } && currentRewardIndex == totalRewardCount - 1;
}
