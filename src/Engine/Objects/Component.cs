using System.Collections;

namespace Engine;

/// <summary>A piece of behaviour or data on a scene object. Override the callbacks that are needed; a failing one is logged and stops nothing.</summary>
public abstract class Component : EngineObject
{
    private bool enabled = true;
    private CancellationTokenSource? destroyed;

    internal ComponentState State;
    internal readonly int[] Slots = [-1, -1, -1];

    /// <summary>The scene object that carries this component.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    public Transform Transform => Owner.Transform;

    /// <summary>The transform of a UI object; other objects have none of this kind.</summary>
    public RectTransform RectTransform => (RectTransform)Owner.Transform;

    public override string Name { get => Owner?.Name ?? ""; set => Owner.Name = value; }

    /// <summary>A disabled component gets no frames; switching it raises OnActivated or OnDeactivated.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            Lifecycle.Refresh(this);
        }
    }

    public bool IsActiveAndEnabled => enabled && Owner is { ActiveInHierarchy: true } && !IsDestroyed;

    /// <summary>Cancelled when the component is destroyed.</summary>
    public CancellationToken DestroyedToken
    {
        get
        {
            destroyed ??= new CancellationTokenSource();
            if (State.HasFlag(ComponentState.Gone)) destroyed.Cancel();
            return destroyed.Token;
        }
    }

    public T? GetComponent<T>() where T : class => Owner.GetComponent<T>();

    /// <summary>Runs the routine's first step at once and goes on each frame until it ends or this component's object is deactivated.</summary>
    public RoutineHandle StartRoutine(IEnumerator steps) => GameLoop.Current.Routines.Start(this, steps);

    public void StopRoutines() => GameLoop.Current.Routines.StopAll(this);

    /// <summary>Once, when the object is first active, also on a disabled component.</summary>
    protected internal virtual void OnCreated() { }

    protected internal virtual void OnActivated() { }

    /// <summary>Once, before the first OnFrame.</summary>
    protected internal virtual void OnStarted() { }

    /// <summary>At each fixed step of the scaled clock, before the frame's pointer events.</summary>
    protected internal virtual void OnFixedStep() { }

    protected internal virtual void OnFrame() { }

    /// <summary>Each frame, after animations have been applied.</summary>
    protected internal virtual void OnLateFrame() { }

    protected internal virtual void OnDeactivated() { }

    protected internal virtual void OnDestroyed() { }

    /// <summary>Raised once, just before the program quits.</summary>
    protected internal virtual void OnAppPause(bool paused) { }

    protected internal virtual void OnAppFocus(bool focused) { }

    protected internal virtual void OnAppQuit() { }

    internal void CancelDestroyedToken() => destroyed?.Cancel();
}

[Flags]
internal enum ComponentState { None = 0, Created = 1, Activated = 2, Started = 4, Gone = 8 }
