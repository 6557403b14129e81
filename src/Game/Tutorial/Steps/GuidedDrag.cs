using Engine;
using Game.Match.Board;

namespace Game.Tutorial;

/// <summary>Shows how a card gets onto the pitch, again after each drop that has not brought it there.</summary>
internal static class GuidedDrag
{
    /// <param name="card">Gone when it has been played.</param>
    /// <param name="node">Where it belongs.</param>
    /// <param name="cardHighlight">While it lies in the hand.</param>
    /// <param name="nodeHighlight">While it is dragged.</param>
    /// <param name="isPlayed">The player has done it, perhaps faster than the hand could show it.</param>
    /// <param name="cancellation">Fails the task.</param>
    public static async Task LeadAsync(
        DraggableCard card, Node node, ZelmoraHighlight cardHighlight, ZelmoraHighlight nodeHighlight, Func<bool> isPlayed, CancellationToken cancellation)
    {
        while (IsToDo())
        {
            await cardHighlight.ShowHighlight(cancellation, card, node);
            await Wait.Until(() => !IsToDo() || card.IsDragging, cancellation);
            if (!IsToDo()) return;
            await nodeHighlight.ShowHighlight(cancellation, node);
            while (IsToDo() && card.IsDragging) await Wait.EndOfFrame(cancellation);
        }

        bool IsToDo() => card.Exists() && !isPlayed();
    }
}
