using Engine;
using Game.Match.Board;
using Game.Match.Phases;
using Game.Match.Pitch;
using Game.Match.Server;

namespace Game.Tutorial;

/// <summary>The player drags a card of his hand to a place on the pitch, and does nothing else meanwhile.</summary>
/// <param name="targetCardViewIndex">As the window counts the cards.</param>
/// <param name="targetNodeId">A place of the player's half.</param>
public abstract class PlacementStep(int targetCardViewIndex, int targetNodeId) : TutorialStep
{
    [Serialized] private ZelmoraHighlight cardHighlight = new(), nodeHighlight = new();

    private bool isFootballerPlaced;

    protected Node TargetNode { get; private set; } = null!;

    protected sealed override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        var field = MatchInPlay.Field;
        isFootballerPlaced = false;
        field.OnFootballerPlaced += OnFootballerPlaced;
        try
        {
            var window = OpenWindow.Preparation;
            LimitWindow(window);
            var card = window.GetCardView(targetCardViewIndex).DraggableCardView!;
            TargetNode = MatchInPlay.Nodes.IndexToNode(targetNodeId)!;
            await OpenAsync(cancellation);
            // Not before: whoever is faster than the coach would play the card that the step still needs.
            TargetNode.Lock(false);
            window.ToggleDraggableCards([targetCardViewIndex], true);
            await GuidedDrag.LeadAsync(card, TargetNode, cardHighlight, nodeHighlight, () => isFootballerPlaced, cancellation);
            await CloseAsync(window, cancellation);
        }
        finally
        {
            field.OnFootballerPlaced -= OnFootballerPlaced;
        }
    }

    protected virtual void LimitWindow(PreparationPhaseWindow window)
    {
        window.ToggleReRollButton(false);
        window.SetReadyButtonInteractable(false);
    }

    /// <summary>Before the card is shown.</summary>
    protected virtual Task OpenAsync(CancellationToken cancellation) => Task.CompletedTask;

    /// <summary>The footballer stands on the pitch.</summary>
    protected virtual Task CloseAsync(PreparationPhaseWindow window, CancellationToken cancellation)
    {
        HighlightManager.Clear();
        return Task.CompletedTask;
    }

    private void OnFootballerPlaced(FootballerAvatar avatar)
    {
        TargetNode.SetLocked(true);
        // The window has just opened it. When it is time says a later step: the coach may still be talking.
        OpenWindow.Preparation.SetReadyButtonInteractable(false);
        isFootballerPlaced = true;
    }
}

/// <summary>The coach says why.</summary>
public abstract class ExplainedPlacementStep(int targetCardViewIndex, int targetNodeId) : PlacementStep(targetCardViewIndex, targetNodeId)
{
    [Serialized] private float speechBubbleOpeningDelay;
    [Serialized] private ZelmoraSpeechBubble speechBubble = new();

    protected override async Task OpenAsync(CancellationToken cancellation)
    {
        await Wait.Seconds(speechBubbleOpeningDelay, cancellation);
        await speechBubble.ShowOverlayAsync(cancellation);
    }

    protected override async Task CloseAsync(PreparationPhaseWindow window, CancellationToken cancellation)
    {
        await base.CloseAsync(window, cancellation);
        await ZelmoraSpeechBubble.CloseSpeechBubbleAsync();
    }
}
