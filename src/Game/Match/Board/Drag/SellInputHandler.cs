namespace Game.Match.Board;

public sealed class SellInputHandler
{
    public event Action<Node>? SellRequest { add { } remove { } }
    public static event Action<bool, int>? OnDragged { add { } remove { } }
    public static event Action<bool>? OnDragEnded { add { } remove { } }
    public void Clear() { }
}
