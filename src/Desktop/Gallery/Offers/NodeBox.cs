using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>A box with a title and lines that can be put elsewhere.</summary>
public sealed class NodeBox : Component, IPointerBeginDragHandler, IPointerDragHandler
{
    private const float LineHeight = 32;

    [Serialized] private Image ground = null!;
    [Serialized] private Label title = null!, lines = null!;

    /// <summary>Who sets it off.</summary>
    [Serialized] private Label? links;

    private Vector2 grabbed;

    public void OnPointerBeginDrag(PointerEvent e) => grabbed = RectTransform.AnchoredPosition - PointOf(e);

    public void OnPointerDrag(PointerEvent e) => RectTransform.AnchoredPosition = grabbed + PointOf(e);

    /// <returns>Its height.</returns>
    public float SetUp(int lineCount, string linkText)
    {
        var linkCount = linkText == "" ? 0 : linkText.Split('\n').Length;
        links!.Text = linkText;
        RectTransform.SizeDelta += new Vector2(0, (lineCount + linkCount) * LineHeight);
        return RectTransform.Size.Y;
    }

    private Vector2 PointOf(PointerEvent e)
    {
        var point = Transform.Parent!.ToLocal(e.WorldPoint(ground.Canvas!));
        return new Vector2(point.X, point.Y);
    }

    public void Show(string name, string text, Color color) => (title.Text, lines.Text, ground.Color) = (name, text, color);
}
