/*
 * Holds one static instance per type for the singleton base classes. Objects announce themselves
 * through RegisterInstance when created; a read of Instance that finds none alive searches the
 * loaded scenes, then turns to Supplier. Once the registered instance reports that the program
 * quits, reads give null instead of making it again.
 */
using Engine;

namespace Foundation.Core;

/// <summary>Keeps the one instance of a type and finds or makes it on the main thread.</summary>
internal static class SingletonEngineObjectHelper<T> where T : EngineObject
{
    private static volatile T? instance;
    private static volatile GameLoop? quittingLoop;

    public static Func<T>? Supplier { get; set; }

    /// <summary>
    /// Bound to the loop that quit: once a newer loop is the latest, this is false again and
    /// instances can be made.
    /// </summary>
    public static bool ApplicationIsQuitting => quittingLoop?.IsLatest == true;

    public static T? Instance
    {
        get
        {
            if (ApplicationIsQuitting)
            {
                Debug.LogWarning($"[SingletonEngineObject] Instance '{typeof(T).FullName}' already destroyed on application quit. Won't create again - returning null.");
                return null;
            }
            if (!instance.Exists())
            {
                // The dispatcher's own runtime is sought directly, not through the dispatcher; so
                // is everything while the main thread is unknown.
                if (typeof(T) == typeof(EngineThreadDispatcherRuntime) || !EngineThreadDispatcher.IsMainThreadKnown) Find();
                else EngineThreadDispatcher.InvokeAndWait(Find);
                if (!instance.Exists()) Debug.LogError($"[SingletonEngineObject] Failed to create Singleton of type {typeof(T).FullName}");
            }
            return instance;
        }
    }

    /// <summary>A second instance is destroyed.</summary>
    public static void RegisterInstance(T created)
    {
        if (!instance.Exists()) instance = created;
        else if (instance != created)
        {
            LogMultipleInstances();
            Destroy(created);
        }
    }

    public static void SetApplicationIsQuitting(T quitting)
    {
        if (instance == quitting) quittingLoop = GameLoop.Current;
    }

    private static void Find()
    {
        // Another thread's request may have filled the field while this one waited for the main
        // thread.
        if (instance.Exists()) return;
        T[] loaded = [.. GameLoop.Current.Scenes.FindAll<T>(includeInactive: true)];
        if (loaded.Length == 0)
        {
            // Without a supplier, as for an abstract SingletonBehaviour, this stays null and the
            // getter logs the failure.
            instance = Supplier?.Invoke();
            return;
        }
        instance = loaded[0];
        if (loaded.Length == 1) return;
        LogMultipleInstances();
        foreach (var other in loaded.Skip(1)) Destroy(other);
    }

    private static void LogMultipleInstances() => Debug.LogError(
        $"[SingletonEngineObject] Something went really wrong  - there should never be more than 1 {typeof(T).FullName} singleton!");

    private static void Destroy(T surplus)
    {
        if (surplus is Component component) component.Destroy();
    }
}
