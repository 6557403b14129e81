namespace Engine;

/// <summary>Something that cameras see in the scene.</summary>
public abstract class Renderer : Component
{
    /// <summary>See-through things are drawn after all solid ones, by this order and then from far to near.</summary>
    [Serialized] public int SortingOrder { get; set; }

    public abstract bool IsTransparent { get; }

    /// <summary>In the world; null for what is always in sight.</summary>
    public virtual Bounds? Bounds => null;

    /// <summary>Materials that no other renderer uses, to be changed for this one alone. The first call makes copies.</summary>
    public virtual IEnumerable<Material> OwnMaterials => [];

    /// <param name="replacement">A material that a pass asks for in place of the renderer's own.</param>
    public abstract void Draw(RenderContext context, Material? replacement = null);

    /// <summary>Called while a ground collects what darkens it; see <see cref="RenderContext.DrawShadows"/>.</summary>
    public virtual void DrawShadow(RenderContext context) { }

    protected internal override void OnActivated() => RenderPipeline.Current.Add(this);

    protected internal override void OnDeactivated() => RenderPipeline.Current.Remove(this);
}
