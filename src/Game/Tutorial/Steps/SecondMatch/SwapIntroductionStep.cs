/*
 * Has the player drag the footballer of node 3 to node 2, then highlights his defend and attack
 * power for a moment. The field's OnFootballerPlaced event ends the drag: its handler locks the
 * target and sets the flag that the loop and both of its waits look at. The subscription ends in
 * the finally block, also on cancellation.
 */
using Engine;
using Game.Footballers;
using Game.Match.Pitch;
using Game.Match.Server;
using Rules.Footballers;

namespace Game.Tutorial;

/// <summary>The player moves a footballer to where he belongs, and sees his numbers rise.</summary>
public sealed class SwapIntroductionStep : TutorialStep
{
    private const int FromNodeId = 3, ToNodeId = 2;
    private const double ResetStatsDelay = 1;

    private static readonly int TriggerHighlight = Animator.Hash("triggerHighlight"), TriggerHighlightExit = Animator.Hash("triggerHighlightExit");

    [Serialized] private float speechBubbleOpeningDelay;
    [Serialized] private Color statColor;
    [Serialized] private ZelmoraSpeechBubble speechBubble = new();
    [Serialized] private ZelmoraHighlight avatarHighlight = new();

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        var field = MatchInPlay.Field;
        var (from, to) = (MatchInPlay.Nodes.IndexToNode(FromNodeId)!, MatchInPlay.Nodes.IndexToNode(ToNodeId)!);
        var isFootballerPlaced = false;
        field.OnFootballerPlaced += OnFootballerPlaced;
        try
        {
            // Both ends must be open: this one to let him go, the other to take him.
            from.SetLocked(false);
            to.Lock(false);
            // He is still needed.
            from.AvatarInNode!.FootballerData.OverrideSellableBehaviour(new NonSellableBehaviour());
            await Wait.Seconds(speechBubbleOpeningDelay, cancellation);
            await speechBubble.ShowOverlayAsync(cancellation);
            // Fetched before the drag, while he still stands here; afterwards he is looked up at
            // the target.
            var footballer = from.AvatarInNode!;
            // One pass for each attempt. Picked up and dropped without being placed, he is no
            // longer held and the flag is still false, so the highlight shows again.
            while (!isFootballerPlaced)
            {
                await avatarHighlight.ShowHighlight(cancellation, footballer, to);
                await Wait.Until(() => isFootballerPlaced || footballer.Held.IsHeld, cancellation);
                // The hand would cover him and his numbers.
                HighlightManager.Clear();
                // Placing him or letting go ends the wait; the loop's condition then tells the two
                // apart.
                await Wait.Until(() => isFootballerPlaced || !footballer.Held.IsHeld, cancellation);
            }
            OpenWindow.Preparation.SetReadyButtonInteractable(false);
            to.AvatarInNode!.HighlightStat<DefendPower>(statColor, TriggerHighlight);
            to.AvatarInNode!.HighlightStat<AttackPower>(statColor, TriggerHighlight);
            await ZelmoraSpeechBubble.CloseSpeechBubbleAsync();
            // Leaves the highlighted numbers on view for one second before the exit trigger resets
            // them.
            await Wait.Seconds(ResetStatsDelay, cancellation);
            ZelmoraFTUEExtensions.ResetStats(TriggerHighlightExit, to);
        }
        finally
        {
            field.OnFootballerPlaced -= OnFootballerPlaced;
        }

        void OnFootballerPlaced(FootballerAvatar avatar)
        {
            to.SetLocked(true);
            isFootballerPlaced = true;
        }
    }
}
