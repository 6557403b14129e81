/*
 * Reveals a new footballer with two timelines, and keeps him in Reward, from which the controller
 * fills the card, banners and podium on a signal.
 */
using Engine;
using Game.Footballers;

namespace Game.Packs;

/// <summary>A new footballer steps out of his card onto the podium.</summary>
internal sealed class GachaOpeningNewCardRevealSequence(TimelinePlayer podiumRevealSequenceDirector, TimelinePlayer newCardSequenceDirector, RarityReveals reveals) : IGachaOpeningSequence
{
    public TimelinePlayer Director => podiumRevealSequenceDirector;

    public FootballerGachaCardData? Reward { get; private set; }

    public bool CanHandle(IGachaCardData? card, int currentRewardIndex, int totalRewardCount) => card is FootballerGachaCardData { IsNew: true };

    public void Handle(PackComponentContainer packComponentContainer, IGachaCardData? card)
    {
        // Set before the timelines start, as their signal reads it.
        Reward = (FootballerGachaCardData)card!;
        podiumRevealSequenceDirector.Play();
        newCardSequenceDirector.Play();
        reveals.Tint(Reward, packComponentContainer.Foil);
        GachaSoundPlayer.PlayGachaCardReveal();
    }

    /// <summary>
    /// Nothing to destroy: it takes no view from RewardViews.
    /// </summary>
    public void Cleanup() { }
}
