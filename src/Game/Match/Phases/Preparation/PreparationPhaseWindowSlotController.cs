using Engine;

namespace Game.Match.Phases;

/// <summary>The places of the hand, from left to right.</summary>
public sealed class PreparationPhaseWindowSlotController : Component
{
    /// <summary>What is seen of a place without a card, and what turns over with the card.</summary>
    [Serialized] private SceneObject[] unrevealedCardRoots = [], revealedCardRoots = [];

    [Serialized] private RectTransform[] cardRoots = [];

    public SceneObject GetCardRootInSlot(int slotId) => cardRoots[slotId].Owner;

    public void ToggleSlots(int[] slotIds, bool active)
    {
        foreach (var slot in slotIds)
        {
            unrevealedCardRoots[slot].SetActive(active);
            revealedCardRoots[slot].SetActive(active);
            cardRoots[slot].Owner.SetActive(active);
        }
    }
}
