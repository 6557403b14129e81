namespace Rules;

/// <summary>Chance from a seed: the same seed replays everything on any machine.</summary>
public sealed class Dice(ulong seed)
{
    private ulong state = seed;

    public ulong Next()
    {
        var mixed = state += 0x9E3779B97F4A7C15;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return mixed ^ (mixed >> 31);
    }

    /// <summary>From 0 up to, but not including, 1.</summary>
    public double Unit() => (Next() >> 11) * (1.0 / (1UL << 53));

    /// <summary>From 0 up to, but not including, the count.</summary>
    public int Below(int count) => (int)(Unit() * count);

    public bool Chance(double chance) => Unit() < chance;

    public T Pick<T>(IReadOnlyList<T> from) => from[Below(from.Count)];

    public T Pick<T>(IReadOnlyList<T> from, Func<T, double> weight)
    {
        var left = Unit() * from.Sum(weight);
        foreach (var item in from)
            if ((left -= weight(item)) < 0) return item;
        return from[^1];
    }
}
