namespace Engine;

/// <summary>Something that cameras see in the scene.</summary>
public abstract class Renderer : Component
{
    /// <summary>See-through things are drawn after all solid ones, by this order and then from far to near.</summary>
    [Serialized] public int SortingOrder { get; set; }

    public abstract bool IsTransparent { get; }

    /// <summary>In the world; null for what is always in sight.</summary>
    public virtual Bounds? Bounds => null;

    /// <param name="replacement">A material that a pass asks for in place of the renderer's own.</param>
    public abstract void Draw(RenderContext context, Material? replacement = null);

    protected internal override void OnActivated() => RenderPipeline.Current.Add(this);

    protected internal override void OnDeactivated() => RenderPipeline.Current.Remove(this);
}
