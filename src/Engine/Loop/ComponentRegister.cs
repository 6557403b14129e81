/*
 * Keeps one list for each kind of frame callback and a queue of components still to be started.
 * Add enlists a component by what its type overrides, StartNew empties the queue, and the Run
 * methods walk the lists, passing over whatever has not started. Remove only leaves a null, so
 * indexes hold while a list is being walked; Close squeezes the nulls out afterwards.
 */
namespace Engine;

/// <summary>The active components that want frames, in the order in which they became active.</summary>
internal sealed class ComponentRegister
{
    private const int Fixed = 0, Frame = 1, Late = 2;

    /// <summary>
    /// A component's Slots entry is its index in the list of the same number, negative when it is
    /// not in it.
    /// </summary>
    private readonly List<Component?>[] lists = [[], [], []];
    private readonly int[] holes = new int[3];
    private List<Component> starting = [];
    private List<Component> startingNow = [];

    /// <summary>Every active component, whatever it overrides: application events go to all of them.</summary>
    public HashSet<Component> Active { get; } = [];

    public void Add(Component component)
    {
        Active.Add(component);
        var callbacks = CallbackSet.Of(component.GetType());
        if (!component.State.HasFlag(ComponentState.Started))
        {
            if (callbacks.Started) starting.Add(component);
            else component.State |= ComponentState.Started;
        }
        if (callbacks.FixedStep) Enlist(Fixed, component);
        if (callbacks.Frame) Enlist(Frame, component);
        if (callbacks.LateFrame) Enlist(Late, component);
    }

    public void Remove(Component component)
    {
        Active.Remove(component);
        for (var list = 0; list < lists.Length; list++)
        {
            if (component.Slots[list] < 0) continue;
            lists[list][component.Slots[list]] = null;
            component.Slots[list] = -1;
            holes[list]++;
        }
    }

    public void StartNew()
    {
        // After the swap, components added by an OnStarted land in the other list: the foreach is
        // not disturbed, and the next turn starts them within the same call.
        while (starting.Count > 0)
        {
            (starting, startingNow) = (startingNow, starting);
            foreach (var component in startingNow)
            {
                // Remove leaves the queue alone, so a component may be inactive by now or queued
                // twice. An inactive one is dropped without the flag, and a later Add queues it
                // again.
                if (!component.IsActiveAndEnabled || component.State.HasFlag(ComponentState.Started)) continue;
                component.State |= ComponentState.Started;
                Lifecycle.Guard(component, static c => c.OnStarted());
            }
            startingNow.Clear();
        }
    }

    public void RunFixedStep() => Run(Fixed, static c => c.OnFixedStep());

    public void RunFrame() => Run(Frame, static c => c.OnFrame());

    public void RunLateFrame() => Run(Late, static c => c.OnLateFrame());

    private void Enlist(int list, Component component)
    {
        component.Slots[list] = lists[list].Count;
        lists[list].Add(component);
    }

    private void Run(int list, Action<Component> callback)
    {
        var components = lists[list];
        // Those that join during the run wait for the next frame.
        var count = components.Count;
        for (var i = 0; i < count; i++)
        {
            if (components[i] is not { IsDestroyed: false } component || !component.State.HasFlag(ComponentState.Started)) continue;
            Lifecycle.Guard(component, callback);
        }
        // Whole-number division: of 10 places, 3 holes close the list and 2 do not. It waits until
        // the loop is over because closing shifts indexes.
        if (holes[list] > components.Count / 4) Close(list);
    }

    private void Close(int list)
    {
        var components = lists[list];
        var kept = 0;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not { } component) continue;
            // The slot must follow the move, or Remove would later clear another component's
            // place.
            component.Slots[list] = kept;
            components[kept++] = component;
        }
        components.RemoveRange(kept, components.Count - kept);
        holes[list] = 0;
    }
}
