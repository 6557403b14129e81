namespace Engine;

/// <summary>The running loop's source of chance, for the main thread: with the same seed the same frames bring the same game.</summary>
public static class Chance
{
    private static Random Source => GameLoop.Current.Chance;

    /// <summary>From 0 up to, but not including, 1.</summary>
    public static float Unit() => Source.NextSingle();

    public static float Between(float least, float most) => least + Unit() * (most - least);

    /// <summary>From 0 up to, but not including, the count.</summary>
    public static int Below(int count) => Source.Next(count);

    public static T Pick<T>(IReadOnlyList<T> items) => items[Below(items.Count)];
}
