/*
 * Finds the project by climbing from the program's own folder until one contains
 * content/Configurations, and builds the other paths from there. The search runs once, as Root
 * keeps its result.
 */
namespace Numbers;

/// <summary>The folders of this project that the tools read and write.</summary>
public static class Project
{
    public static string Root { get; } = Find(new DirectoryInfo(AppContext.BaseDirectory));

    public static string Tables => Path.Combine(Root, "content", "Configurations");

    public static string ServerNumbers => Path.Combine(Root, "content", "server", "economy.json");

    public static string Footballers => Path.Combine(Root, "tools", "Numbers", "footballers.json");

    /// <summary>
    /// The climb ends with an exception at the top of the drive, where Parent is null.
    /// </summary>
    private static string Find(DirectoryInfo folder) => Directory.Exists(Path.Combine(folder.FullName, "content", "Configurations"))
        ? folder.FullName
        : Find(folder.Parent ?? throw new DirectoryNotFoundException("No folder above the program holds content/Configurations."));
}
