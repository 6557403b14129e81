using Engine;

/// <summary>An engine without a window, with the application core in place.</summary>
public abstract class CoreStage : IDisposable
{
    protected GameLoop Loop { get; } = new();

    public virtual void Dispose()
    {
        Loop.Dispose();
        GC.SuppressFinalize(this);
    }
}
