using Engine;

namespace Foundation.Promotions;

/// <summary>A part of a layout that fills itself, and does so again when what it shows has changed.</summary>
public abstract class ReloadableComponent : Component
{
    /// <summary>It fills itself whenever its object appears; otherwise only when a promotion set tells it what to show.</summary>
    [Serialized] private bool runOnEnable;

    /// <summary>It shows what it was last told to show.</summary>
    public bool IsReady { get; protected set; }

    /// <returns>The new <see cref="IsReady"/>.</returns>
    public abstract Task<bool> ReloadComponentAsync();

    /// <summary>What promotion sets and rules may set of it, by name. It shows with the next reload.</summary>
    /// <returns>False for anything else.</returns>
    /// <exception cref="FormatException">The value is of another kind.</exception>
    public virtual bool Set(string member, object value) => false;

    protected override void OnActivated()
    {
        if (runOnEnable) ReloadComponentAsync().Forget();
    }

    /// <summary>For those that need not wait for anything.</summary>
    protected Task<bool> Ready()
    {
        IsReady = true;
        return Task.FromResult(true);
    }
}
