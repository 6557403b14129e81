namespace Foundation.Core;

public interface IEngineThreadDispatcher
{
    bool IsMainThread { get; }
    bool IsMainThreadKnown { get; }

    /// <summary>At once when asked to and already there, else with the next frame.</summary>
    void Invoke(Action action, bool runImmediately);

    /// <summary>Returns when the main thread has run the action. A failure of the action surfaces there, not here.</summary>
    void InvokeAndWait(Action action);
}

/// <summary>Brings work to the main thread. Any thread may call it.</summary>
public static class EngineThreadDispatcher
{
    private static IEngineThreadDispatcher? implementation;

    public static bool IsMainThread => implementation?.IsMainThread == true;

    public static bool IsMainThreadKnown => implementation?.IsMainThreadKnown == true;

    public static void Invoke(Action action, bool runImmediately) => Implementation.Invoke(action, runImmediately);

    public static void InvokeAndWait(Action action) => Implementation.InvokeAndWait(action);

    internal static void Initialize() =>
        implementation = PersistentSingletonsParentObject.SceneObject.AddComponent<EngineThreadDispatcherRuntime>();

    private static IEngineThreadDispatcher Implementation =>
        implementation ?? throw new InvalidOperationException("There is no main thread yet: create a GameLoop first.");
}
