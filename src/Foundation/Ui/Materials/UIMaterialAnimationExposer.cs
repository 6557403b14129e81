/*
 * Copies field values into shader properties of a graphic's material. On creation the exposer
 * collects the exposes below it, inactive ones included, and does not look for new ones later. In
 * each late frame it passes them the graphic's material; the base class skips an expose without a
 * property name, and the subclass writes its own kind of value. Offset and tiling share one shader
 * vector, so each of those two reads it back and changes only its half.
 */
using System.Numerics;
using Engine;

namespace Foundation.Ui;

/// <summary>Copies what clips animate in the exposes below it into the graphic's material, each frame.</summary>
public sealed class UIMaterialAnimationExposer : Component
{
    private Graphic targetGraphic = null!;
    private UIMaterialAnimationExpose[] exposes = [];

    protected override void OnCreated()
    {
        targetGraphic = GetComponent<Graphic>()!;
        exposes = [.. Owner.GetComponentsInChildren<UIMaterialAnimationExpose>(includeInactive: true)];
    }

    protected override void OnLateFrame()
    {
        // The material is read anew each time, so a copy put in at run time, as MaterialCloner
        // does, receives the values as well.
        foreach (var expose in exposes)
            if (targetGraphic.Material is { } material) expose.LateUpdateExpose(material);
    }
}

/// <summary>One property of a shader as a field that clips can animate.</summary>
public abstract class UIMaterialAnimationExpose : Component
{
    [Serialized] protected string propertyName = "";

    public bool Validate() => propertyName != "";

    public void LateUpdateExpose(Material material)
    {
        if (Validate()) CustomLateUpdate(material);
    }

    protected abstract void CustomLateUpdate(Material material);
}

/// <summary>A picture as the texture. Until it is printed, the material keeps its own.</summary>
public sealed class UIMaterialAnimationTextureExpose : UIMaterialAnimationExpose
{
    [Serialized] private Picture picture = null!;

    private bool isPrinted;
    private Texture? texture;

    protected override void CustomLateUpdate(Material material)
    {
        if (!isPrinted) PrintAsync().Forget();
        if (texture is not null) material.Set(propertyName, texture);
    }

    private async Task PrintAsync()
    {
        // Set before the await, because CustomLateUpdate runs again in the next frame and would
        // start a second print while the first is under way.
        isPrinted = true;
        texture = await picture.PrintAsync(Screen.PixelsPerUnit, repeat: true);
        // Nothing else tells an object of its end that was never active.
        DestroyedToken.Register(() => texture?.Dispose());
    }
}

/// <summary>Keeps the texture's scale.</summary>
public sealed class UIMaterialAnimationTextureOffsetExpose : UIMaterialAnimationExpose
{
    [Serialized] public Vector2 Offset { get; set; }

    protected override void CustomLateUpdate(Material material) =>
        material.SetTextureArea(propertyName, Offset, UIMaterialAnimationTextureTilingExpose.AreaOf(material, propertyName).Scale);
}

/// <summary>Keeps the texture's offset.</summary>
public sealed class UIMaterialAnimationTextureTilingExpose : UIMaterialAnimationExpose
{
    [Serialized] public Vector2 Tiling { get; set; } = Vector2.One;

    protected override void CustomLateUpdate(Material material) => material.SetTextureArea(propertyName, AreaOf(material, propertyName).Offset, Tiling);

    /// <summary>
    /// The vector named with "_ST" holds the scale in X and Y and the offset in Z and W: (2, 3,
    /// 0.5, 0) gives offset (0.5, 0) and scale (2, 3). All zeros are read as scale (1, 1);
    /// otherwise writing an offset would store a scale of zero, and the whole surface would sample
    /// one point.
    /// </summary>
    internal static (Vector2 Offset, Vector2 Scale) AreaOf(Material material, string propertyName)
    {
        var area = material.GetVector(ShaderProperty.Id(propertyName + "_ST"));
        return (new Vector2(area.Z, area.W), area == default ? Vector2.One : new Vector2(area.X, area.Y));
    }
}

public sealed class UIMaterialAnimationColorExpose : UIMaterialAnimationExpose
{
    [Serialized] public Color Color { get; set; } = Color.White;

    /// <summary>
    /// Written in each late frame, changed or not, so a color that other code sets on this property
    /// is soon replaced.
    /// </summary>
    protected override void CustomLateUpdate(Material material) => material.Set(propertyName, Color);
}

public sealed class UIMaterialAnimationFloatExpose : UIMaterialAnimationExpose
{
    [Serialized] public float PropertyValue { get; set; }

    protected override void CustomLateUpdate(Material material) => material.Set(propertyName, PropertyValue);
}

public sealed class UIMaterialAnimationVectorExpose : UIMaterialAnimationExpose
{
    [Serialized] public Vector4 Vector { get; set; }

    protected override void CustomLateUpdate(Material material) => material.Set(propertyName, Vector);
}
