/*
 * Leads the player through two drags, each of one card to one node, and ends when the last
 * animation has had its time. The merge handler reports a placed card through OnCardPlaced; the
 * local function then sets isMerged, the condition that GuidedDrag.LeadAsync is given. One
 * subscription serves both drags, and the finally block removes it on cancellation, too.
 */
using Engine;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.Server;

namespace Game.Tutorial;

/// <summary>Two cards give a star each to footballers who stand on the pitch.</summary>
public sealed class MergeStep : TutorialStep
{
    /// <summary>
    /// In the order of play: card 0 goes to node 3, then card 1 to node 2.
    /// </summary>
    private static readonly (int Node, int Card)[] Merges = [(3, 0), (2, 1)];

    [Serialized] private float speechBubbleOpeningDelay, mergeAnimationDuration;
    [Serialized] private ZelmoraSpeechBubble speechBubble = new();
    [Serialized] private ZelmoraHighlight cardHighlight = new(), nodeHighlight = new();

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        var merging = Resolve<ZelmoraInputManager>().MergeInputHandler;
        var isMerged = false;
        merging.OnCardPlaced += OnCardPlaced;
        try
        {
            var window = OpenWindow.Preparation;
            window.SetReRollButtonInteractable(false);
            window.SetReadyButtonInteractable(false);
            await Wait.Seconds(speechBubbleOpeningDelay, cancellation);
            await speechBubble.ShowOverlayAsync(cancellation);
            foreach (var (node, card) in Merges)
            {
                window.ToggleDraggableCards([card], true);
                var (dragged, target) = (window.GetCardView(card).DraggableCardView!, MatchInPlay.Nodes.IndexToNode(node)!);
                await GuidedDrag.LeadAsync(dragged, target, cardHighlight, nodeHighlight, () => isMerged, cancellation);
                // Without this the second drag would find its condition fulfilled before it began.
                isMerged = false;
                window.ToggleAllDraggableCards(false);
                // Only between the merges. After the last one the wait at the end of the method
                // does the same, while the speech bubble closes.
                if ((node, card) == Merges[0]) await Wait.Seconds(mergeAnimationDuration, cancellation);
            }
            window.SetReRollButtonInteractable(false);
        }
        finally
        {
            merging.OnCardPlaced -= OnCardPlaced;
        }
        ZelmoraSpeechBubble.CloseSpeechBubbleAsync().Forget();
        await Wait.Seconds(mergeAnimationDuration, cancellation);

        void OnCardPlaced(FootballerCardView card)
        {
            HighlightManager.Clear();
            isMerged = true;
        }
    }
}
