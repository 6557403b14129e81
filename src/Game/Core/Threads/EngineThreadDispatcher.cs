using Engine;

namespace Game.Core;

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

    internal static void Initialize() =>
        implementation = PersistentSingletonsParentObject.SceneObject.AddComponent<EngineThreadDispatcherRuntime>();

    private static EngineThreadDispatcherRuntime Implementation =>
        implementation ?? throw new InvalidOperationException("There is no main thread yet: create a GameLoop first.");
}
