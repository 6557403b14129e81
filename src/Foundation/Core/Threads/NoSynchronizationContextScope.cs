namespace Foundation.Core;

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
