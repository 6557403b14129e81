/*
 * Keeps one layer's current state and time, and carries out every change of state. Each frame the
 * animator calls Begin, AskTransitions, Update and Advance on a layer, and Move after all layers
 * have advanced. Transitions, code and behaviours all ask for a state through Go, which notes the
 * wish; GoWhereWanted then takes it up and Enter does the change. While hooks run, the wish only
 * waits, so the state does not change under a running loop of behaviours.
 */
using System.Reflection;

namespace Engine;

/// <summary>One layer at work: asks the transitions, calls the behaviours, counts the time.</summary>
internal sealed class AnimatorLayerPlayer
{
    private readonly Animator animator;
    private readonly AnimatorLayer layer;
    private readonly int index;
    /// <summary>
    /// By machine or state object; the hooks run on these copies, not on the lists in the graph.
    /// </summary>
    private readonly Dictionary<object, AnimatorStateBehaviour[]> behaviours = [];
    private readonly HashSet<AnimatorState> movingStates;
    private AnimatorState state;
    /// <summary>
    /// One place only: a later wish replaces an earlier one that is still waiting.
    /// </summary>
    private AnimatorState? wanted;
    private double wantedTime;
    private float wantedFade;
    private bool calling;
    private bool hasBegun;

    /// <summary>
    /// Needs a layer with at least one state, which AnimatorLayer.Connect checks. The first state
    /// is only set here; its hooks wait for Begin.
    /// </summary>
    public AnimatorLayerPlayer(Animator animator, AnimatorLayer layer, int index)
    {
        (this.animator, this.layer, this.index, state) = (animator, layer, index, layer.States[0]);
        foreach (var machine in layer.Machines) behaviours[machine] = CopyAll(machine.Behaviours);
        foreach (var each in layer.States) behaviours[each] = CopyAll(each.Behaviours);
        movingStates = [.. layer.States.Where(each => each.Behaviours.Exists(OverridesMove))];
    }

    public float Weight { get; set; }

    public AnimatorState Current => state;

    /// <summary>How often the state has played through.</summary>
    public double Time { get; private set; }

    public AnimatorMotion Motion { get; } = new();

    public AnimatorStateInfo Info => new(state.Hash, index, (float)Time);

    /// <summary>True when a behaviour of the state moves the body in place of the animator.</summary>
    public bool MovesItself => movingStates.Contains(state);

    public bool IsIn(int name)
    {
        if (state.Hash == name) return true;
        foreach (var machine in state.Machines)
            if (machine.Hash == name) return true;
        return false;
    }

    /// <summary>
    /// States come before machines; a machine's hash gives the first state under its name.
    /// </summary>
    public AnimatorState? Find(int hash)
    {
        foreach (var each in layer.States)
            if (each.Hash == hash) return each;
        foreach (var machine in layer.Machines)
            if (machine.Hash == hash) return layer.Find(machine.Name);
        return null;
    }

    /// <summary>Asked for by a behaviour, it waits until all behaviours have been called.</summary>
    public void Go(AnimatorState target, double time, float fade)
    {
        (wanted, wantedTime, wantedFade) = (target, time, fade);
        if (!calling) GoWhereWanted();
    }

    public void Begin()
    {
        // If Play has already entered a state before the first frame, nothing is left to do here.
        // Otherwise the first state is entered with no former one, so no exit hook is called.
        if (!hasBegun) Go(state, 0, 0);
    }

    /// <summary>At most one transition a frame, so that every state plays for a frame at least.</summary>
    public void AskTransitions()
    {
        if (Choose() is not { } transition) return;
        // Only the chosen transition uses up its triggers, and before the hooks of the change run;
        // triggers that other transitions wait for stay set.
        foreach (var condition in transition.Conditions)
            if (condition.IsTrigger) animator.ResetTrigger(condition.Parameter);
        Go(transition.Target, transition.Offset, transition.Fade);
    }

    public void Update()
    {
        Call(behaviours[state], static (b, a) => b.OnStateUpdate(a));
        // Go only notes a wish while hooks run, so it has to be taken up here, once they are done.
        GoWhereWanted();
    }

    public void Move()
    {
        Call(behaviours[state], static (b, a) => b.OnStateMove(a));
        GoWhereWanted();
    }

    /// <summary>
    /// With weight 0 the time still runs on, but clip events stay silent.
    /// </summary>
    public void Advance(float seconds) => Time = Motion.Advance(animator, state, Time, seconds, isShown: Weight > 0);

    private AnimatorTransition? Choose()
    {
        // The first open one wins: any state's, then the machines' from the outermost in, then the
        // state's own.
        foreach (var transition in layer.AnyState)
            if (IsOpenFromOutside(transition)) return transition;
        foreach (var machine in state.Machines)
            foreach (var transition in machine.Transitions)
                if (IsOpenFromOutside(transition)) return transition;
        foreach (var transition in state.Transitions)
            if (IsOpen(transition)) return transition;
        return null;
    }

    /// <summary>What leads into a machine or state that plays already would begin it anew each frame.</summary>
    private bool IsOpenFromOutside(AnimatorTransition transition)
    {
        if (transition.Target == state) return false;
        // Compares names, since a machine's transition targets its first state: in "Pass/Kick",
        // one to "Pass" leads to "Pass/WindUp", say, and would otherwise be open.
        foreach (var machine in state.Machines)
            if (machine.Name == transition.To) return false;
        return IsOpen(transition);
    }

    private bool IsOpen(AnimatorTransition transition)
    {
        // Time goes on past 1 while a state repeats, so an exit time of 0.5 is also met at 1.3.
        // With neither exit time nor conditions a transition is open at once.
        if (transition.ExitTime is { } exit && Time < exit) return false;
        foreach (var condition in transition.Conditions)
            if (!condition.Holds(animator.Parameters)) return false;
        return true;
    }

    private void GoWhereWanted()
    {
        // Behaviours that send each other on for ever end here, with the state that they reached.
        for (var jumps = 0; wanted is { } target && jumps < 8; jumps++)
        {
            // Cleared before entering, because the hooks called by Enter may note the next wish.
            wanted = null;
            Enter(target, wantedTime, wantedFade);
        }
        wanted = null;
    }

    private void Enter(AnimatorState target, double time, float fade)
    {
        // Read before Time is overwritten below: whether the former state had played through
        // decides how its sequence is ended.
        var (former, formerIsOver) = (hasBegun ? state : null, Time >= 1);
        // A state that begins anew gets no exit hook, but its enter hook is called again.
        if (former is not null && former != target)
        {
            Call(behaviours[former], static (b, a) => b.OnStateExit(a));
            // From the innermost out, and only machines that are really left: from "Pass/WindUp"
            // to "Pass/Kick" the machine "Pass" is neither exited nor entered.
            for (var i = former.Machines.Length - 1; i >= 0; i--)
                if (!target.Machines.Contains(former.Machines[i])) Call(behaviours[former.Machines[i]], static (b, a) => b.OnMachineExit(a));
        }
        // Must come before the next line, as the fade needs the time at which the former state was
        // left. Exit hooks above still see the former state in Info, enter hooks below the new
        // one.
        Motion.Begin(former, Time, fade);
        (state, Time, hasBegun) = (target, time, true);
        foreach (var machine in target.Machines)
            if (former is null || !former.Machines.Contains(machine)) Call(behaviours[machine], static (b, a) => b.OnMachineEnter(a));
        Call(behaviours[target], static (b, a) => b.OnStateEnter(a));
        animator.PlaySequenceOf(target, formerIsOver);
    }

    private void Call(AnimatorStateBehaviour[] all, Action<AnimatorStateBehaviour, Animator> hook)
    {
        // Calls can nest: a behaviour of one layer may send another layer to a state at once,
        // whose hooks then run inside this call. Putting the old values back lets the outer
        // behaviour see its own state again.
        var (outer, outerInfo) = (calling, animator.CalledFor);
        calling = true;
        foreach (var behaviour in all)
        {
            animator.CalledFor = Info;
            try
            {
                // A behaviour that throws is logged, and the ones after it are still called.
                hook(behaviour, animator);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"{behaviour.GetType().Name} of {animator.Name}, {state.Name}");
            }
        }
        (calling, animator.CalledFor) = (outer, outerInfo);
    }

    private static AnimatorStateBehaviour[] CopyAll(List<AnimatorStateBehaviour> originals) => [.. originals.Select(TreeCopier.CopyRecord)];

    private static bool OverridesMove(AnimatorStateBehaviour behaviour)
    {
        const BindingFlags anyAccess = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        // Reflection names the class that declares the most derived version; if that is the base
        // class, nothing overrides the hook.
        return behaviour.GetType().GetMethod(nameof(AnimatorStateBehaviour.OnStateMove), anyAccess)!.DeclaringType != typeof(AnimatorStateBehaviour);
    }
}
