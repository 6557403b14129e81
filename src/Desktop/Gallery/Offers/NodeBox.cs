/*
 * Sizes a box to its text and lets the pointer drag it about within its parent. SetUp is for once
 * after copying, while Show can be called as often as the contents change. A drag works through
 * grabbed, which OnPointerBeginDrag sets and OnPointerDrag adds to the pointer's place.
 */
using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>A box with a title and lines that can be put elsewhere.</summary>
public sealed class NodeBox : Component, IPointerDownHandler, IPointerBeginDragHandler, IPointerDragHandler
{
    private const float LineHeight = 32;

    private static readonly Color Chosen = Color.Parse("#FFD34F");

    [Serialized] private Image ground = null!;
    [Serialized] private Label title = null!, lines = null!;

    /// <summary>Who sets it off.</summary>
    [Serialized] private Label? links;

    private Vector2 grabbed;

    /// <summary>The one that was touched last stands out, above all others.</summary>
    public void OnPointerDown(PointerEvent e)
    {
        var all = Owner.Parent!;
        foreach (var box in all.GetComponentsInChildren<NodeBox>()) box.title.Color = box == this ? Chosen : Color.White;
        Owner.SiblingIndex = all.Children.Count - 1;
    }

    /// <summary>
    /// Keeps the distance between box and pointer, so the box does not jump to the pointer. A box
    /// at (100, -50) gripped at (130, -60) stores (-30, 10); with the pointer at (150, -60) it
    /// stands at (120, -50).
    /// </summary>
    public void OnPointerBeginDrag(PointerEvent e) => grabbed = RectTransform.AnchoredPosition - PointOf(e);

    public void OnPointerDrag(PointerEvent e) => RectTransform.AnchoredPosition = grabbed + PointOf(e);

    /// <returns>Its height.</returns>
    public float SetUp(int lineCount, string linkText)
    {
        // Splitting an empty text still gives one piece, hence the separate case.
        var linkCount = linkText == "" ? 0 : linkText.Split('\n').Length;
        links!.Text = linkText;
        // Adds to the present size, so a second call would make the box grow again.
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
