using System.Collections;
using Engine;

namespace Foundation.Core;

public static class CollectionExtensions
{
    public static bool IsNullOrEmpty(this ICollection? collection) => collection is null or { Count: 0 };
}

public static class WeakReferenceExtensions
{
    /// <summary>Null when the target is gone.</summary>
    public static T? GetTarget<T>(this WeakReference<T> weakReference) where T : class => weakReference.TryGetTarget(out var target) ? target : null;
}

public static class LayerMaskExtensions
{
    public static bool IsInLayerMask(this int layerMask, int layer) => layerMask == layer || (layerMask | (1 << layer)) == layerMask;
}

/// <summary>Plain reference tests: a destroyed object still counts as there.</summary>
public static class ObjectExtensions
{
    public static bool IsNull(this object? thing) => thing is null;
    public static bool IsNotNull(this object? thing) => thing is not null;
}

/// <summary>Lets a thread block on tasks: what they await inside goes on elsewhere, not on this thread.</summary>
public static class NoSynchronizationContextScope
{
    public static Disposable Enter()
    {
        var context = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(null);
        return new Disposable(context);
    }

    public readonly struct Disposable(SynchronizationContext? context) : IDisposable
    {
        public void Dispose() => SynchronizationContext.SetSynchronizationContext(context);
    }
}

public static class RoutineTaskExtensions
{
    /// <summary>Ends with the task, and fails as it failed.</summary>
    public static IEnumerator AsRoutine(this Task task)
    {
        yield return new WaitUntil(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }
}

public static class DeviceInfo
{
    /// <summary>"en-US"</summary>
    public static string GetSystemLanguage() => Engine.App.Locale.Length == 0 ? "en" : Engine.App.Locale.Replace('_', '-');
}
