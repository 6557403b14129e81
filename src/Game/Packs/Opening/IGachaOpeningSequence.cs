using Engine;

namespace Game.Packs;

/// <summary>One way to reveal a reward.</summary>
public interface IGachaOpeningSequence
{
    TimelinePlayer Director { get; }

    /// <param name="card">Null after the last one.</param>
    /// <param name="currentRewardIndex">The card's place.</param>
    /// <param name="totalRewardCount">Of the pack.</param>
    bool CanHandle(IGachaCardData? card, int currentRewardIndex, int totalRewardCount);

    void Handle(PackComponentContainer packComponentContainer, IGachaCardData? card);

    /// <summary>Takes away what it has shown.</summary>
    void Cleanup();
}

/// <summary>A sequence whose card comes at a moment that its timeline chooses.</summary>
public interface IGachaOpeningSequenceRewardPop
{
    void UpdatePoppingRewardVisual();
}
