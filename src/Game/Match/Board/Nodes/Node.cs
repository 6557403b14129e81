using Engine;
using Game.Footballers;
using Game.Match.Pitch;

namespace Game.Match.Board;

public abstract class Node : Component, INode
{
    public abstract Type NodeType { get; }
    public int Index { get; private set; } = default!;
    public bool IsOpponent { get; private set; } = default!;
    public bool IsLocked { get; private set; } = default!;
    public FootballerAvatar? AvatarInNode { get; private set; } = default!;
    public bool IsEmpty() => default!;
    public void SetLocked(bool locked) { }
    public void ResetFootballerPosition() { }
}
