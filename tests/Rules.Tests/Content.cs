/*
 * Finds the "content" folder for the tests and reads its tables once, when they are first asked
 * for.
 */
using Rules.Configuration;

namespace Rules.Tests;

/// <summary>The game's own content.</summary>
public static class Content
{
    public static string Folder { get; } = Find(new DirectoryInfo(AppContext.BaseDirectory));

    private static readonly Lazy<TableFolder> AllTables = new(() => new TableFolder(Path.Combine(Folder, "Configurations")));

    public static TableFolder Tables => AllTables.Value;

    /// <summary>
    /// Climbs from the folder of the test program, parent by parent, and throws above the root.
    /// </summary>
    private static string Find(DirectoryInfo folder) =>
        Path.Combine(folder.FullName, "content") is var content && Directory.Exists(content)
            ? content
            : Find(folder.Parent ?? throw new DirectoryNotFoundException("No folder above the tests holds \"content\"."));
}
