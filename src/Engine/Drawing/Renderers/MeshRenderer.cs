namespace Engine;

/// <summary>Shows a mesh at its object's place.</summary>
public sealed class MeshRenderer : Renderer
{
    private Material? material;
    private bool isOwn;

    public Mesh? Mesh { get; set; }

    /// <summary>The material that several renderers may share.</summary>
    [Serialized]
    public Material? SharedMaterial
    {
        get => material;
        set => (material, isOwn) = (value, false);
    }

    /// <summary>The first use makes a copy that belongs to this renderer alone.</summary>
    public Material? Material
    {
        get
        {
            if (!isOwn) (material, isOwn) = (material?.Copy(), true);
            return material;
        }
        set => (material, isOwn) = (value, true);
    }

    public override IEnumerable<Material> OwnMaterials => Material is { } own ? [own] : [];

    public override bool IsTransparent => material is { Blend: not BlendMode.Opaque };

    public override Bounds? Bounds => Mesh?.Bounds.Transformed(Transform.WorldMatrix);

    public override void Draw(RenderContext context, Material? replacement = null)
    {
        if (Mesh is not null && (replacement ?? material) is { } used) context.DrawMesh(Mesh, Transform.WorldMatrix, used);
    }
}
