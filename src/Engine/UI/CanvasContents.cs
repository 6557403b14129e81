namespace Engine;

/// <summary>A graphic with what acts on it from above; the ground is the image that it lies on.</summary>
internal readonly record struct CanvasItem(Graphic Graphic, CanvasGroup? Group, ClipArea? Clip, Image? Ground)
{
    /// <summary>PERF: the pointer asks each item every frame.</summary>
    public bool TakesPointer { get; } = Graphic.TakesPointer;

    /// <summary>PERF: every frame asks each item; the way over its object costs more than all else.</summary>
    public RectTransform Place { get; } = Graphic.RectTransform;
}

/// <summary>The graphics of a canvas in drawing order, collected again only when its tree has changed.</summary>
internal sealed class CanvasContents(Canvas root)
{
    private readonly List<CanvasItem> items = [];
    private readonly List<(Canvas Canvas, CanvasGroup? Group, ClipArea? Clip, Image? Ground)> raised = [];

    public bool IsStale { get; set; } = true;

    public List<CanvasItem> Items
    {
        get
        {
            if (IsStale) Collect();
            return items;
        }
    }

    private void Collect()
    {
        IsStale = false;
        items.Clear();
        raised.Clear();
        Collect(root.Owner, root.Owner.Parent?.GetComponentInParent<CanvasGroup>(), root.Owner.Parent?.GetComponentInParent<ClipArea>(), null);
        // What is raised may hold more that is.
        while (raised.Count > 0)
        {
            var lowest = 0;
            for (var i = 1; i < raised.Count; i++)
                if (raised[i].Canvas.SortingOrder < raised[lowest].Canvas.SortingOrder) lowest = i;
            var (canvas, group, clip, ground) = raised[lowest];
            raised.RemoveAt(lowest);
            Collect(canvas.Owner, group, clip, ground);
        }
    }

    private void Collect(SceneObject from, CanvasGroup? group, ClipArea? clip, Image? ground)
    {
        var components = from.ComponentList;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i].IsDestroyed) continue;
            if (components[i] is CanvasGroup ownGroup) (ownGroup.Outer, group) = (group, ownGroup);
            else if (components[i] is ClipArea ownClip) (ownClip.Outer, clip) = (clip, ownClip);
        }
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not Graphic { IsActiveAndEnabled: true } graphic) continue;
            graphic.Modifier = from.GetComponent<IVertexModifier>();
            items.Add(new CanvasItem(graphic, group, clip, ground));
            if (graphic is Image image) ground = image;
        }

        var children = from.ChildList;
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (!child.ActiveSelf || child.IsDestroyed) continue;
            if (child.GetComponent<Canvas>() is not { } canvas) Collect(child, group, clip, ground);
            else if (canvas is { Enabled: true, Space: CanvasSpace.Screen, SortingOrder: not 0 }) raised.Add((canvas, group, clip, ground));
            else if (canvas is { Enabled: true, Space: CanvasSpace.Screen }) Collect(child, group, clip, ground);
        }
    }
}
