/*
 * Swaps the materials of a set of renderers and graphics for a single one and puts them back
 * later. ResetTargets records the targets with their present materials; ApplyMaterial and
 * RevertMaterial then work on that record alone, and IsMaterialApplied keeps either from running
 * twice in a row. Objects added later stay untouched until ResetTargets runs again.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>Shows a whole object tree in one material, and back: locked things turn grey.</summary>
public sealed class MaterialReplacer : Component
{
    [Serialized] private Material? materialToApply;
    [Serialized] private bool applyOnAwake;

    /// <summary>Only the target transforms themselves, instead of the tree.</summary>
    [Serialized] private bool useOnlyList;

    /// <summary>The tree without the target transforms.</summary>
    [Serialized] private bool excludeList;

    [Serialized] private Transform[] targetTransforms = [];

    private GraphicsData[] graphicsData = [];

    public bool IsMaterialApplied { get; private set; }

    protected override void OnCreated()
    {
        ResetTargets();
        if (applyOnAwake) ApplyMaterial();
    }

    /// <summary>Gathers the targets with the materials that they have now.</summary>
    public void ResetTargets()
    {
        // Must come first: while the replacement is applied, it would be recorded as the original
        // and the real materials would be lost.
        RevertMaterial();
        graphicsData =
        [
            .. Gather<MeshRenderer>().Select(renderer => new GraphicsData(null, renderer, renderer.SharedMaterial)),
            .. Gather<Graphic>().Select(graphic => new GraphicsData(graphic, null, graphic.Material)),
        ];
    }

    public void ApplyMaterial()
    {
        // With no targets the flag stays false, so a call after a later ResetTargets can still
        // apply.
        if (IsMaterialApplied || materialToApply is null || graphicsData.Length == 0) return;
        IsMaterialApplied = true;
        foreach (var data in graphicsData) data.SetMaterial(materialToApply);
    }

    [Signal]
    public void RevertMaterial()
    {
        if (!IsMaterialApplied) return;
        IsMaterialApplied = false;
        foreach (var data in graphicsData) data.SetMaterial(data.OriginalMaterial);
    }

    /// <summary>
    /// When both switches are set, useOnlyList wins. Excluding compares single transforms, so the
    /// children of an excluded one are still gathered.
    /// </summary>
    private IEnumerable<T> Gather<T>() where T : Component
    {
        if (useOnlyList) return targetTransforms.Select(target => target.GetComponent<T>()).OfType<T>();
        var found = Owner.GetComponentsInChildren<T>();
        return excludeList ? found.Where(component => !targetTransforms.Contains(component.Transform)) : found;
    }

    private readonly record struct GraphicsData(Graphic? Graphic, MeshRenderer? TargetRenderer, Material? OriginalMaterial)
    {
        public void SetMaterial(Material? material)
        {
            if (Graphic is not null) Graphic.Material = material;
            else if (TargetRenderer is not null) TargetRenderer.SharedMaterial = material;
        }
    }
}
