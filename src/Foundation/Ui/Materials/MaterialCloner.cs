using Engine;

namespace Foundation.Ui;

/// <summary>Gives the graphic beside it a material of its own for as long as it is enabled: what is animated there changes no other.</summary>
public sealed class MaterialCloner : Component
{
    private Graphic targetGraphic = null!;
    private Material? originalMaterial, instancedMaterial;

    protected override void OnCreated() => targetGraphic = GetComponent<Graphic>()!;

    protected override void OnActivated()
    {
        if (instancedMaterial is not null) return;
        originalMaterial = targetGraphic.Material;
        targetGraphic.Material = instancedMaterial = originalMaterial?.Copy();
    }

    protected override void OnDeactivated()
    {
        targetGraphic.Material = originalMaterial;
        instancedMaterial = null;
    }
}
