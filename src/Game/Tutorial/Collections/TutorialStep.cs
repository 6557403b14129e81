using Engine;

namespace Game.Tutorial;

/// <summary>Does one thing, or lets the player do it. No step knows which lesson it is in.</summary>
public abstract class TutorialStep : DataAsset
{
    /// <summary>The step waits until it holds.</summary>
    [Serialized] public TutorialConditionBase? EnterCondition { get; private set; }

    /// <summary>The player is being shown something right now.</summary>
    public virtual bool HoldsPlayer => true;

    public Task ExecuteAsync(CancellationToken cancellation) => CustomExecuteTask(cancellation);

    /// <summary>Ends early, or fails as cancelled, when the tutorial is cancelled.</summary>
    protected abstract Task CustomExecuteTask(CancellationToken cancellation);

    protected static T Resolve<T>() where T : class => TutorialManager.Instance.Resolve<T>();
}

/// <summary>A step that is over at once.</summary>
public abstract class InstantStep : TutorialStep
{
    protected abstract void Execute();

    protected sealed override Task CustomExecuteTask(CancellationToken cancellation)
    {
        Execute();
        return Task.CompletedTask;
    }
}

/// <summary>Asked each frame while something waits for it: only looks, and cheaply.</summary>
public abstract class TutorialConditionBase : DataAsset
{
    public abstract bool IsValid();
}
