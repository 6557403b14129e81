using Engine;

namespace Foundation.Ui;

/// <summary>Takes over place and size of another rectangle, wherever that one hangs in the tree.</summary>
public sealed class CopyRectTransform : Component
{
    [Serialized] private RectTransform? otherTransform;

    protected override void OnStarted() => AdjustRect();

    public void AdjustRectTo(RectTransform otherTransform)
    {
        this.otherTransform = otherTransform;
        AdjustRect();
    }

    public void AdjustRect()
    {
        if (!otherTransform.Exists()) return;
        var rectTransform = (RectTransform)Transform;
        rectTransform.Position = otherTransform.Position;
        rectTransform.SizeDelta = otherTransform.Size;
    }
}
