namespace Game.Match.Board;

public sealed class PlacementInputHandler
{
    public event Action<PlacementEventArgs>? PlacementRequest { add { } remove { } }
    public void Clear() { }
}
