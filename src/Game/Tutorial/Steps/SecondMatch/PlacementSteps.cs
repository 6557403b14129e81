/*
 * Two placements with fixed targets, card 0 to node 3 and card 2 to node 6; PlacementStep runs
 * them and calls the overrides here.
 */
using Engine;
using Game.Match.Phases;

namespace Game.Tutorial;

/// <summary>One of the cards that the dice have brought.</summary>
public sealed class ReRollPlacementStep() : PlacementStep(targetCardViewIndex: 0, targetNodeId: 3)
{
    /// <summary>
    /// Leaves out the base method, which would call ToggleReRollButton(false).
    /// </summary>
    protected override void LimitWindow(PreparationPhaseWindow window)
    {
        window.SetReRollButtonInteractable(false);
        window.SetReadyButtonInteractable(false);
    }

    protected override Task CloseAsync(PreparationPhaseWindow window, CancellationToken cancellation)
    {
        window.SetReRollButtonInteractable(false);
        return base.CloseAsync(window, cancellation);
    }
}

public sealed class PlaceLocalForwardStep() : PlacementStep(targetCardViewIndex: 2, targetNodeId: 6)
{
    [Serialized] private float highlightOpeningDelay;

    /// <summary>
    /// PlacementStep unlocks node and card only after this, so the delay holds back the drag as
    /// well.
    /// </summary>
    protected override Task OpenAsync(CancellationToken cancellation) => Wait.Seconds(highlightOpeningDelay, cancellation);
}
