/*
 * Holds one component per closed type T and hands it to any thread. The getter answers from the
 * shared field; when nothing there exists, it has the main thread run FindOrCreate and waits. A
 * component that comes to life by itself claims the field through RegisterInstance, and both ways
 * remove a second one.
 */
using Engine;

namespace Game.Core;

/// <summary>Keeps the one instance of a type for the running engine.</summary>
internal static class SingletonEngineObjectHelper<T> where T : Component
{
    private static volatile T? instance;

    /// <summary>The engine that has quit: another one may run after it in the same process.</summary>
    private static volatile GameLoop? quitLoop;

    public static Func<T>? Supplier { get; set; }

    /// <summary>
    /// Comparing loops instead of keeping a flag lets the singleton work again as soon as another
    /// GameLoop is current.
    /// </summary>
    public static bool ApplicationIsQuitting => !GameLoop.IsRunning || quitLoop == GameLoop.Current;

    public static T? Instance
    {
        get
        {
            if (ApplicationIsQuitting)
            {
                Log.Warning($"[SingletonEngineObject] Instance '{typeof(T)}' already destroyed on application quit. Won't create again - returning null.");
                return null;
            }
            if (!instance.Exists())
                EngineThreadDispatcher.InvokeAndWait(FindOrCreate);
            if (!instance.Exists())
                Log.Error($"[SingletonEngineObject] Failed to create Singleton of type {typeof(T)}");
            return instance;
        }
    }

    /// <summary>Whoever comes second goes.</summary>
    public static void RegisterInstance(T created)
    {
        if (!instance.Exists())
            instance = created;
        else if (instance != created)
            Remove(created);
    }

    public static void SetApplicationIsQuitting(T quitting)
    {
        // A superfluous copy that quits must not shut off the held instance.
        if (quitting == instance)
            quitLoop = GameLoop.Current;
    }

    private static void FindOrCreate()
    {
        // Two threads may both have found nothing and asked; the second request ends here.
        if (instance.Exists())
            return;
        var found = GameLoop.Current.Scenes.FindAll<T>(includeInactive: true).ToList();
        instance = found.FirstOrDefault() ?? Supplier?.Invoke();
        foreach (var other in found.Skip(1))
            Remove(other);
    }

    private static void Remove(T superfluous)
    {
        Log.Error($"[SingletonEngineObject] Something went really wrong  - there should never be more than 1 {typeof(T)} singleton!");
        superfluous.Destroy();
    }
}
