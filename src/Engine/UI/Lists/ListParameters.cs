namespace Engine;

/// <summary>What content sets on a virtual list.</summary>
[Serialized]
public class ListParameters
{
    public Padding ContentPadding;

    /// <summary>Between two items along the list.</summary>
    public float Spacing;

    /// <summary>Between the items side by side.</summary>
    public float ColumnSpacing;

    /// <summary>The length of items that have no other one.</summary>
    public float ItemLength = 100;

    /// <summary>Items side by side: more than 1 makes a grid.</summary>
    public int Columns = 1;

    /// <summary>Items are as wide as the list (as high, when it runs sideways); otherwise they keep their size, in the middle.</summary>
    public bool StretchesItems;
}
