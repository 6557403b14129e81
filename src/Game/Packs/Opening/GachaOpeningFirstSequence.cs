/*
 * Opens the pack with the reward at index 0, even if that is a new footballer.
 */
using Engine;

namespace Game.Packs;

/// <summary>The pack falls, is torn open, and the first card flies out.</summary>
internal sealed class GachaOpeningFirstSequence(TimelinePlayer introSequenceDirector, RewardViews views, RarityReveals reveals)
    : GachaCardSequence(introSequenceDirector, views)
{
    public override bool CanHandle(IGachaCardData? card, int currentRewardIndex, int totalRewardCount) => card is not null && currentRewardIndex == 0;

    public override void Handle(PackComponentContainer packComponentContainer, IGachaCardData? card)
    {
        Director.Play();
        reveals.Greet(packComponentContainer.Foil);
        // Shown at once rather than on a signal: this sequence has no UpdatePoppingRewardVisual
        // for the timeline to reach.
        Show(card!);
    }
}
