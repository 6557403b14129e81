namespace Rigward;

/// <summary>A line (8 defence, 16 midfield, 32 attack) and a place in it (1 left, 2 centre, 4 right).</summary>
public enum FieldPosition
{
    None = 0,
    GoalKeeper = 1,
    DefenderLeft = 9,
    DefenderCenter = 10,
    DefenderRight = 12,
    MidfielderLeft = 17,
    MidfielderCenter = 18,
    MidfielderRight = 20,
    ForwardLeft = 33,
    ForwardCenter = 34,
    ForwardRight = 36,
}

public static class FieldPositions
{
    public static bool IsLeft(this FieldPosition position) =>
        position is FieldPosition.DefenderLeft or FieldPosition.MidfielderLeft or FieldPosition.ForwardLeft;
}
