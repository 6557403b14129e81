namespace Engine;

/// <summary>Acts on everything below its object at once.</summary>
public sealed class CanvasGroup : Component
{
    private bool interactable = true;

    /// <summary>Read back exactly as written.</summary>
    [Serialized] public float Alpha { get; set; } = 1;

    /// <summary>False: no widget below reacts, and all look disabled.</summary>
    [Serialized]
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value) return;
            interactable = value;
            RefreshWidgets();
        }
    }

    /// <summary>False: the pointer goes through to what lies behind.</summary>
    [Serialized] public bool BlocksPointer { get; set; } = true;

    /// <summary>Do groups further up have no say?</summary>
    [Serialized] public bool IgnoresParentGroups { get; set; }

    /// <summary>What lies below stays near its rectangle: while that is off the stage, nobody looks at the rest. For the items of long lists.</summary>
    [Serialized] public bool Encloses { get; set; }

    internal bool IsOffStage => Encloses && !RectTransform.IsNearStage;

    /// <summary>The next one above; whoever collects the canvas finds it.</summary>
    internal CanvasGroup? Outer { get; set; }

    internal float TotalAlpha => Enabled ? Alpha * (IgnoresParentGroups ? 1 : Outer?.TotalAlpha ?? 1) : Outer?.TotalAlpha ?? 1;

    internal bool TotalBlocksPointer => (BlocksPointer || !Enabled) && (Above?.TotalBlocksPointer ?? true);

    internal bool TotalInteractable => (Interactable || !Enabled) && (Above?.TotalInteractable ?? true);

    private CanvasGroup? Above => IgnoresParentGroups && Enabled ? null : Owner.Parent?.GetComponentInParent<CanvasGroup>();

    protected internal override void OnActivated()
    {
        Owner.NotifyWatchers();
        if (!interactable) RefreshWidgets();
    }

    protected internal override void OnDeactivated()
    {
        if (!interactable) RefreshWidgets();
    }

    private void RefreshWidgets()
    {
        if (Owner is null or { IsInert: true }) return;
        foreach (var widget in Owner.GetComponentsInChildren<Selectable>()) widget.RefreshState();
    }
}
