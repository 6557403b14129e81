using System.Runtime.CompilerServices;

// One engine runs in a process at a time.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

#pragma warning disable CA2255 // Must come before the first test of whatever class.

/// <summary>Keeps the tests away from the save files of whoever runs them.</summary>
internal static class TestFolder
{
    [ModuleInitializer]
    internal static void Use()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        Engine.App.DataFolder = folder;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, true);
    }
}
