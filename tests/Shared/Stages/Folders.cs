/*
 * Copies a folder tree file by file, so empty folders are not carried over, and a file already at
 * the target throws.
 */
namespace Shared;

public static class Folders
{
    /// <summary>With all that lies below it.</summary>
    public static void Copy(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
