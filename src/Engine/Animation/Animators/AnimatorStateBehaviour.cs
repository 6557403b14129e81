namespace Engine;

/// <summary>
/// Code that a graph attaches to a state or a machine of states. Each animator has an object of its own; public fields are set by the content.
/// <see cref="Animator.CurrentState"/> tells which state a call is about.
/// </summary>
[Serialized]
public abstract class AnimatorStateBehaviour
{
    protected internal virtual void OnStateEnter(Animator animator) { }

    /// <summary>Each frame while the state plays, after its transitions were asked.</summary>
    protected internal virtual void OnStateUpdate(Animator animator) { }

    /// <summary>
    /// Each frame, once <see cref="Animator.RootPosition"/> and <see cref="Animator.RootRotation"/> are known. A state with a behaviour that
    /// overrides this is moved by its behaviours alone.
    /// </summary>
    protected internal virtual void OnStateMove(Animator animator) { }

    protected internal virtual void OnStateExit(Animator animator) { }

    /// <summary>For the behaviours of machines: one of its states begins, coming from outside.</summary>
    protected internal virtual void OnMachineEnter(Animator animator) { }

    protected internal virtual void OnMachineExit(Animator animator) { }
}

/// <summary>The state that an animator's layer is in.</summary>
/// <param name="NormalizedTime">1 after the first time through; loops count on.</param>
public readonly record struct AnimatorStateInfo(int Hash, int Layer, float NormalizedTime);
