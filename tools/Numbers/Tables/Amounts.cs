namespace Numbers.Tables;

/// <summary>Amounts that read well: two leading digits, the second 0 or 5.</summary>
public static class Amounts
{
    public static int Round(int value)
    {
        var step = 5;
        while (value >= step * 20) step *= 10;
        return (value + step / 2) / step * step;
    }

    /// <summary>The amount of one stadium, growing by the same factor from the first to the last.</summary>
    /// <param name="first">In the first stadium.</param>
    /// <param name="last">In the last one.</param>
    /// <param name="stadium">Counted from 1.</param>
    public static int At(int first, int last, int stadium) =>
        first == 0 || first == last ? first : Round((int)Math.Round(first * Math.Pow((double)last / first, (stadium - 1) / (MatchTables.Stadiums - 1.0))));
}
