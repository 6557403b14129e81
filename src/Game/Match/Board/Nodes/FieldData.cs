namespace Game.Match.Board;

/// <summary>Who stands on a node.</summary>
public sealed class FieldData
{
    public int NodeIndex { get; set; }
    public int FootballerId { get; set; }
    public int FootballerStars { get; set; }
    public int FootballerLevel { get; set; }
}
