namespace Game.Match.Board;

public sealed class SwapInputHandler
{
    public event Action<SwapEventArgs>? SwapRequest { add { } remove { } }
    public void Clear() { }
}
