using System.Numerics;

namespace Engine;

public enum ChildSize
{
    /// <summary>Children keep the size that they have.</summary>
    Own,

    /// <summary>Texts, pictures and groups get the size that they ask for.</summary>
    Measured,

    /// <summary>Along the group's direction the children share what is left; across it they fill the group.</summary>
    Stretched,
}

public enum Align { Start, Center, End }

/// <summary>Places the children of its object in their order. A disabled group leaves them where they are.</summary>
[Requires(typeof(RectTransform))]
public abstract class LayoutGroup : Component, IMeasured
{
    private readonly List<RectTransform> children = [];
    private Padding padding;
    private bool fitsWidth, fitsHeight;
    private bool isStale, isArranging;

    [Serialized] public Padding Padding { get => padding; set => Change(ref padding, value); }

    /// <summary>The group's own width follows its children.</summary>
    [Serialized] public bool FitsWidth { get => fitsWidth; set => Change(ref fitsWidth, value); }

    /// <summary>The group's own height follows its children.</summary>
    [Serialized] public bool FitsHeight { get => fitsHeight; set => Change(ref fitsHeight, value); }

    internal int Depth
    {
        get
        {
            var depth = 0;
            for (var above = Owner.Parent; above is not null; above = above.Parent) depth++;
            return depth;
        }
    }

    /// <summary>Arranges this group, and those below it, at once instead of at the end of the frame.</summary>
    public void ArrangeNow()
    {
        Arrange();
        foreach (var group in Owner.GetComponentsInChildren<LayoutGroup>().Skip(1)) group.Arrange();
    }

    public Vector2 Measure(float width)
    {
        CollectChildren();
        return MeasureChildren(children, width - padding.Horizontal) + new Vector2(padding.Horizontal, padding.Vertical);
    }

    /// <summary>Something that the layout is made of has changed. Groups above that measure this one are arranged again, too.</summary>
    public void MarkStale()
    {
        for (var group = this; group is not null; group = group.Owner.Parent?.GetComponent<LayoutGroup>())
        {
            if (group.isArranging) return;
            if (group.isStale || !group.IsActiveAndEnabled) continue;
            group.isStale = true;
            GameLoop.Current.UI.Layout.MarkStale(group);
        }
    }

    /// <summary>For components whose wanted size has changed.</summary>
    internal static void MarkAbove(Component measured) => measured.Owner.Parent?.GetComponent<LayoutGroup>()?.MarkStale();

    internal void Arrange()
    {
        isStale = false;
        isArranging = true;
        try
        {
            ArrangeAll();
        }
        finally
        {
            isArranging = false;
        }
    }

    private void ArrangeAll()
    {
        CollectChildren();
        if (fitsWidth || fitsHeight)
        {
            var width = (fitsWidth ? float.PositiveInfinity : RectTransform.Size.X) - padding.Horizontal;
            var wanted = MeasureChildren(children, width) + new Vector2(padding.Horizontal, padding.Vertical);
            RectTransform.SetSize(new Vector2(fitsWidth ? wanted.X : RectTransform.Size.X, fitsHeight ? wanted.Y : RectTransform.Size.Y));
        }
        var inside = new Rect(padding.Left, padding.Top, RectTransform.Size.X - padding.Horizontal, RectTransform.Size.Y - padding.Vertical);
        ArrangeChildren(children, inside);
    }

    protected abstract Vector2 MeasureChildren(List<RectTransform> children, float width);

    /// <param name="inside">What padding leaves of the group, counted from its upper left corner with y downwards.</param>
    protected abstract void ArrangeChildren(List<RectTransform> children, Rect inside);

    /// <summary>Places a child by its upper left corner, counted from the group's.</summary>
    protected static void Place(RectTransform child, float x, float y, float width, float height)
    {
        var corner = new Vector2(0, 1);
        (child.AnchorMin, child.AnchorMax) = (corner, corner);
        child.SizeDelta = new Vector2(width, height);
        child.AnchoredPosition = new Vector2(x + child.Pivot.X * width, -y - (1 - child.Pivot.Y) * height);
        child.NoteGroupHasPlaced();
    }

    protected internal override void OnCreated() => RectTransform.DimensionsChanged += MarkStale;

    protected internal override void OnActivated()
    {
        Owner.ChildrenChanged += MarkStale;
        MarkStale();
    }

    protected internal override void OnDeactivated()
    {
        Owner.ChildrenChanged -= MarkStale;
        isStale = false;
    }

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (Owner is { IsInert: false }) MarkStale();
    }

    private void CollectChildren()
    {
        children.Clear();
        var all = Owner.ChildList;
        for (var i = 0; i < all.Count; i++)
        {
            if (!all[i].ActiveSelf || all[i].IsDestroyed || all[i].Transform is not RectTransform rect) continue;
            if (all[i].GetComponent<LayoutElement>() is { Ignored: true, Enabled: true }) continue;
            children.Add(rect);
        }
    }
}
