using Foundation.Ui;

namespace Game.Match.Board;

public sealed class ZelmoraInputManager : IInputManager
{
    public void InitHandlers() { }
    public void TouchBegin() { }
    public void TouchMove() { }
    public void TouchEnd() { }
    public PlacementInputHandler PlacementInputHandler { get; private set; } = default!;
    public MergeInputHandler MergeInputHandler { get; private set; } = default!;
    public SwapInputHandler SwapInputHandler { get; private set; } = default!;
    public SellInputHandler SellInputHandler { get; private set; } = default!;
}
