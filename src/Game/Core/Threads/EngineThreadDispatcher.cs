using System.Runtime.CompilerServices;
using Engine;

namespace Game.Core;

#pragma warning disable CA2255 // The engine knows nothing of the game: this is where the game hooks itself into it.

/// <summary>Brings work to the main thread. Any thread may call it.</summary>
public static class EngineThreadDispatcher
{
    private static EngineThreadDispatcherRuntime? implementation;

    public static bool IsMainThread => implementation?.IsMainThread == true;

    public static bool IsMainThreadKnown => implementation?.IsMainThreadKnown == true;

    /// <summary>At once when asked to and already there, else with the next frame.</summary>
    public static void Invoke(Action action, bool runImmediately) => Implementation.Invoke(action, runImmediately);

    /// <summary>Returns when the main thread has run the action.</summary>
    public static void InvokeAndWait(Action action) => Implementation.InvokeAndWait(action);

    // With every loop, before its first scene.
    [ModuleInitializer]
    internal static void InitializeOnLoad()
    {
        GameLoop.Created += Initialize;
        if (GameLoop.IsRunning && GameLoop.Current.MainThread.IsCurrent) Initialize();
    }

    private static void Initialize()
    {
        EngineThreadDispatcherRuntime.InitializeOnLoad();
        implementation = PersistentSingletonsParentObject.SceneObject.AddComponent<EngineThreadDispatcherRuntime>();
    }

    private static EngineThreadDispatcherRuntime Implementation =>
        implementation ?? throw new InvalidOperationException("There is no main thread yet: create a GameLoop first.");
}
