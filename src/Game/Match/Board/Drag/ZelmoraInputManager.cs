/*
 * Passes each touch to four handlers that share the pointer. A card goes to merging first and to
 * placing only if merging declines. A footballer on the pitch is picked up for swap and sale at
 * once, since only the release decides between them. InitHandlers replaces all four, so listeners
 * have to subscribe again after it.
 */
using Engine;
using Foundation.Ui;
using Game.Footballers;
using Game.Match.Modes;
using Rules.Footballers;

namespace Game.Match.Board;

/// <summary>Leads the pointer to the gestures on the pitch: a card merges or is placed, a footballer is sold or changes places.</summary>
public sealed class ZelmoraInputManager : IInputManager
{
    public MergeInputHandler MergeInputHandler { get; private set; } = new();
    public SwapInputHandler SwapInputHandler { get; private set; } = new();
    public SellInputHandler SellInputHandler { get; private set; } = new();
    public PlacementInputHandler PlacementInputHandler { get; private set; } = new();

    public static bool CanAffordEnergy(FootballerData footballerData, out int energyCostValue)
    {
        // A footballer without an energy cost counts as 0, and a fraction is cut off: 2.9 becomes
        // 2.
        energyCostValue = (int)(footballerData.StatsHandler.GetStat<EnergyCost>()?.TotalValue ?? 0);
        return EnergyManager.Instance!.CanAfford(energyCostValue);
    }

    /// <summary>Each match begins without the listeners and gestures of the last one.</summary>
    public void InitHandlers() => (MergeInputHandler, SwapInputHandler, SellInputHandler, PlacementInputHandler) = (new(), new(), new(), new());

    public void TouchBegin()
    {
        if (!MergeInputHandler.OnBeginDrag()) PlacementInputHandler.OnBeginDrag();
        SwapInputHandler.OnBeginDrag();
        SellInputHandler.OnBeginDrag();
    }

    public void TouchMove()
    {
        var point = IInputHandler.PitchPoint;
        if (!MergeInputHandler.OnDrag(point)) PlacementInputHandler.OnDrag(point);
        // The sale hears of a move only while no other footballer is aimed at.
        if (!SwapInputHandler.OnDrag(point)) SellInputHandler.OnDrag(point);
    }

    public void TouchEnd()
    {
        if (GameLoop.Current.Input.Pointer == Input.Nowhere)
        {
            // Clearing first empties the stored target and footballer, so the OnEndDrag calls of
            // these two below find nothing to request.
            MergeInputHandler.Clear();
            SwapInputHandler.Clear();
        }
        if (!MergeInputHandler.OnEndDrag()) PlacementInputHandler.OnEndDrag();
        SwapInputHandler.OnEndDrag();
        SellInputHandler.OnEndDrag();
    }
}
