namespace Engine;

/// <summary>The objects that show one item of a virtual list. When the item leaves the view they show another one.</summary>
public class ItemHolder
{
    /// <summary>The item that is shown now.</summary>
    public int ItemIndex { get; internal set; }

    /// <summary>The list was reset: what it shows has still to be brought up to date.</summary>
    internal bool IsOutdated { get; set; }

    public RectTransform Root { get; private set; } = null!;

    /// <summary>Copies the template under the list's content, active, and looks up its parts.</summary>
    public void Create(Template template, RectTransform content, int itemIndex)
    {
        ItemIndex = itemIndex;
        var copy = template.Copy(content.Owner);
        copy.SetActive(true);
        Root = (RectTransform)copy.Transform;
        CollectViews();
    }

    /// <summary>Once, after the template was copied: the place to look up components.</summary>
    protected virtual void CollectViews() { }
}
