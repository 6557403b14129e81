using Game.Match.Board;

namespace Game.Match.Phases;

/// <summary>For whoever leads the player step by step: each part can be shown, hidden and locked.</summary>
public sealed partial class PreparationPhaseWindow
{
    public void ToggleReRollButton(bool active)
    {
        ButtonController.ReRollButton.Owner.SetActive(active);
        reRollCountText.Owner.Parent!.SetActive(active);
    }

    public void SetReadyButtonInteractable(bool interactable) => ButtonController.ReadyButton.Interactable = interactable;

    public void SetReRollButtonInteractable(bool interactable) => ButtonController.SetReRollButtonInteractable(interactable);

    public void ToggleEnergyIcon(bool active) => EnergyAnimator.Owner.SetActive(active);

    public void ToggleCardSlots(int[] slotIds, bool active) => SlotController.ToggleSlots(slotIds, active);

    public void ToggleAllDraggableCards(bool active) => ToggleDraggableCards([.. Enumerable.Range(0, cardViews.Count)], active);

    /// <param name="indices">As <see cref="GetCardView"/> counts.</param>
    /// <param name="active">Cards that cannot be dragged are dark.</param>
    public void ToggleDraggableCards(int[] indices, bool active)
    {
        foreach (var index in indices)
        {
            cardViews[index].DraggableCardView?.CanDrag = active;
            cardViews[index].SetDarkOverlayActive(!active);
        }
    }
}
