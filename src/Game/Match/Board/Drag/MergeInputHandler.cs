namespace Game.Match.Board;

public sealed class MergeInputHandler
{
    public event Action<MergeEventArgs>? MergeRequest { add { } remove { } }
    public void Clear() { }
    public Node? TryGetNodeWithMergeableFootballer(Footballer footballer, bool isActualLocalPlayer) => default!;
}
