namespace Game.Match.Board;

public sealed class FieldData
{
    public int NodeIndex { get; set; } = default!;
    public int FootballerId { get; set; } = default!;
    public int FootballerStars { get; set; } = default!;
    public int FootballerLevel { get; set; } = default!;
}
