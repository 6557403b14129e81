namespace Game.Match.Server;

public static class ZelmoraHelpers
{
    /// <summary>The match server's messages know footballers by numbers without a sign.</summary>
    public static List<int> ConvertUIntToInt(this IEnumerable<uint> values) => [.. values.Select(value => (int)value)];
}
