namespace Foundation.Core;

public static class WeakReferenceExtensions
{
    /// <summary>Null when the target is gone.</summary>
    public static T? GetTarget<T>(this WeakReference<T> weakReference) where T : class => weakReference.TryGetTarget(out var target) ? target : null;
}
