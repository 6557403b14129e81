namespace Engine;

public static class Destruction
{
    /// <summary>The component counts as none from now on and leaves its object when the frame ends.</summary>
    public static void Destroy(this Component component)
    {
        if (component.IsDestroyed) return;
        component.IsDestroyed = true;
        GameLoop.Current.Graveyard.Bury(component);
    }
}

/// <summary>What was destroyed during the frame and goes at its end.</summary>
internal sealed class Graveyard
{
    private List<EngineObject> dead = [];
    private List<EngineObject> next = [];

    public void Bury(EngineObject thing) => dead.Add(thing);

    public void Empty()
    {
        while (dead.Count > 0)
        {
            (dead, next) = (next, dead);
            foreach (var thing in next)
            {
                if (thing is SceneObject o) o.End();
                else if (thing is Component c) c.Owner.Remove(c);
            }
            next.Clear();
        }
    }
}
