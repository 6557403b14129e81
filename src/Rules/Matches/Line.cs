namespace Rules.Matches;

public enum Line
{
    Keeper,
    Defence,
    Midfield,
    Attack,
}

public static class Lines
{
    /// <summary>Where a type of footballer belongs.</summary>
    /// <exception cref="FormatException">Nobody is of that type.</exception>
    public static Line OfType(string type) => type switch
    {
        "goalkeeper" => Line.Keeper,
        "defender" => Line.Defence,
        "midfielder" => Line.Midfield,
        "forward" => Line.Attack,
        _ => throw new FormatException($"No footballer is a \"{type}\"."),
    };

    /// <summary>The key of the line's rows in FootballerMerge and FootballerDebuff.</summary>
    public static int PositionId(this Line line) => line switch
    {
        Line.Keeper => 0,
        Line.Defence => 1,
        Line.Attack => 2,
        _ => 3,
    };

    /// <summary>The opponents' line that stands against this one.</summary>
    public static Line Facing(this Line line) => Line.Attack + 1 - (int)line;
}
