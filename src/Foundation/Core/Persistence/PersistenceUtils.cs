using Engine;

namespace Foundation.Core;

public static class PersistenceUtils
{
    public static void CleanPersistentData()
    {
        Log.Warning($"[RaVirozurediz] Cleaning Persistent Data Path \"{Engine.App.DataFolder}\"");
        EmptyDirectory(Engine.App.DataFolder);
    }

    /// <summary>The folder itself stays, and so does the log: the game goes on writing it.</summary>
    public static void EmptyDirectory(string path)
    {
        if (!Directory.Exists(path)) return;
        foreach (var folder in Directory.GetDirectories(path)) Directory.Delete(folder, recursive: true);
        foreach (var file in Directory.GetFiles(path))
            if (Path.GetFileName(file) != Log.FileName) File.Delete(file);
    }
}
