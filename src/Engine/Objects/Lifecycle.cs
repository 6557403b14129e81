/*
 * Moves a component between states by comparing its flags with what its owner and Enabled now ask
 * for. Refresh creates, activates or deactivates and may be called at any time, as it does nothing
 * when the flags already fit. End is the last step and runs once. Both keep the loop's component
 * register in step with the Activated flag.
 */
namespace Engine;

/// <summary>Takes components through created, activated, started, deactivated, destroyed; each callback is guarded.</summary>
internal static class Lifecycle
{
    /// <summary>Brings the component's callbacks in line with whether it is active now.</summary>
    public static void Refresh(Component component)
    {
        var owner = component.Owner;
        // Owner is still null while a constructor runs, so setting Enabled there has no effect
        // here until AddComponent refreshes.
        if (owner is null || owner.IsInert || component.State.HasFlag(ComponentState.Gone)) return;

        if (owner.ActiveInHierarchy) Create(component);
        // Read after Create, because OnCreated may have disabled the component or deactivated its
        // object.
        var active = component.Enabled && owner.ActiveInHierarchy && component.State.HasFlag(ComponentState.Created);
        if (active == component.State.HasFlag(ComponentState.Activated)) return;

        if (active)
        {
            // The flag changes before the callback: if OnActivated sets Enabled to false, the
            // nested Refresh sees Activated and deactivates properly.
            component.State |= ComponentState.Activated;
            GameLoop.Current.Components.Add(component);
            Guard(component, static c => c.OnActivated());
        }
        else
        {
            component.State &= ~ComponentState.Activated;
            GameLoop.Current.Components.Remove(component);
            Guard(component, static c => c.OnDeactivated());
        }
    }

    /// <summary>Only now do OnDeactivated and OnDestroyed run: until the end of its frame a destroyed component stays usable.</summary>
    public static void End(Component component)
    {
        if (component.State.HasFlag(ComponentState.Gone)) return;
        if (component.State.HasFlag(ComponentState.Activated))
        {
            component.State &= ~ComponentState.Activated;
            GameLoop.Current.Components.Remove(component);
            Guard(component, static c => c.OnDeactivated());
        }
        // A component whose object was never active has had no OnCreated and so gets no
        // OnDestroyed.
        var wasCreated = component.State.HasFlag(ComponentState.Created);
        component.State |= ComponentState.Gone;
        component.IsDestroyed = true;
        GameLoop.Current.Routines.StopAll(component);
        if (wasCreated) Guard(component, static c => c.OnDestroyed());
        component.CancelDestroyedToken();
    }

    public static void Guard(Component component, Action<Component> callback)
    {
        try
        {
            callback(component);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"{component.GetType().Name} on \"{component.Owner?.Path}\"");
        }
    }

    private static void Create(Component component)
    {
        if (component.State.HasFlag(ComponentState.Created)) return;
        // Set first, so that a Refresh from within OnCreated does not run it again.
        component.State |= ComponentState.Created;
        Guard(component, static c => c.OnCreated());
    }
}
