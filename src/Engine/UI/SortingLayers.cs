namespace Engine;

/// <summary>The names that canvases are sorted by first, back to front. The game sets its own before it loads content.</summary>
public static class SortingLayers
{
    public const string Default = "Default";

    private static string[] names = [Default];

    public static IReadOnlyList<string> Names => names;

    public static void Set(params string[] backToFront) => names = backToFront;

    internal static string NameOf(int index) => index < names.Length ? names[index] : Default;

    internal static int IndexOf(string name)
    {
        var index = Array.IndexOf(names, name);
        if (index < 0) throw new ArgumentException($"No sorting layer is called \"{name}\": there are {string.Join(", ", names)}.");
        return index;
    }
}
