using System.Runtime.CompilerServices;
using Engine;
using Foundation.Core;
using Foundation.Ui.Audio;

#pragma warning disable CA2255 // The engine knows nothing of the game: this is where the game hooks itself into it.

namespace Foundation.StartUp;

/// <summary>What must stand before the first scene of every run, in this order.</summary>
internal static class LoadHooks
{
    [ModuleInitializer]
    internal static void Register()
    {
        GameLoop.Created += Run;
        if (GameLoop.IsRunning && GameLoop.Current.MainThread.IsCurrent) Run();
    }

    private static void Run()
    {
        EngineThreadDispatcherRuntime.InitializeOnLoad();
        EngineThreadDispatcher.Initialize();
        LocalPersistenceService.SetBasePath();
        GeneratedMessagePackSetup.OnRuntimeMethodLoad();
        // A second run in one process must not see what the first one had read.
        PersistenceService.Implementation = DataAsset.Create<LocalPersistenceService>();
        GameLoop.Current.Assets.Add(new AudioEventReader());
        // This engine has no editor that the game could run in.
        LogProcessor.LoggerProcessorInit(runsInEditor: false);
    }
}
