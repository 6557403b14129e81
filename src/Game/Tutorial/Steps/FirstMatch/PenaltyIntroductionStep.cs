/*
 * Has card 0 placed on node 3 and then explains the effect on the footballer's numbers. The
 * placement itself belongs to the base step; OpenAsync only delays, and CloseAsync highlights both
 * powers, lets the coach speak and takes the highlights back.
 */
using Engine;
using Game.Match.Phases;
using Rules.Footballers;

namespace Game.Tutorial;

/// <summary>A footballer is put where he does not belong, and the player sees what that costs.</summary>
public sealed class PenaltyIntroductionStep() : PlacementStep(targetCardViewIndex: 0, targetNodeId: 3)
{
    private static readonly int TriggerHighlight = Animator.Hash("triggerStatsHighlight"), TriggerHighlightExit = Animator.Hash("triggerStatsHighlightExit");

    [Serialized] private float highlightOpeningDelay;
    [Serialized] private Color statColor;
    [Serialized] private ZelmoraSpeechBubble speechBubble = new();
    [Serialized] private ZelmoraHighlight statsHighlight = new();

    protected override Task OpenAsync(CancellationToken cancellation) => Wait.Seconds(highlightOpeningDelay, cancellation);

    protected override async Task CloseAsync(PreparationPhaseWindow window, CancellationToken cancellation)
    {
        // Keeps the cards still while the coach explains; they are not released here.
        window.ToggleAllDraggableCards(false);
        // Relies on the placement being done: the node must hold an avatar by now.
        var avatar = TargetNode.AvatarInNode!;
        avatar.HighlightStat<DefendPower>(statColor, TriggerHighlight);
        avatar.HighlightStat<AttackPower>(statColor, TriggerHighlight);
        await statsHighlight.ShowHighlight(cancellation, avatar);
        await speechBubble.ShowOverlayAsync(cancellation);
        HighlightManager.Clear();
        // The stats have their own exit trigger; clearing the mask alone would leave them
        // highlighted.
        ZelmoraFTUEExtensions.ResetStats(TriggerHighlightExit, TargetNode);
    }
}
