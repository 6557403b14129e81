namespace Engine;

public enum BlendMode { Opaque, Alpha, Additive, Maximum }

public enum CullMode { Back, Front, None }

/// <summary>A shader with the values of its properties, and how its colours meet those behind.</summary>
public sealed class Material(Shader shader) : ShaderValues
{
    public Shader Shader { get; set; } = shader;

    /// <summary>Shaders give colours multiplied by their opacity. Anything but Opaque is drawn after all solid things.</summary>
    public BlendMode Blend { get; set; } = BlendMode.Opaque;

    public CullMode Cull { get; set; } = CullMode.Back;
    public bool DepthTest { get; set; } = true;
    public bool DepthWrite { get; set; } = true;

    public Material Copy()
    {
        var copy = new Material(Shader) { Name = Name, Blend = Blend, Cull = Cull, DepthTest = DepthTest, DepthWrite = DepthWrite };
        CopyTo(copy);
        return copy;
    }
}
