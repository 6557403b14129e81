using System.Numerics;

namespace Engine;

/// <summary>
/// Short ways to write where a UI object stands:
/// Box="left top width height" from the parent's upper left corner, y downwards, as drawings give it;
/// Fill="left top right bottom" covers the parent and leaves these margins;
/// Anchor="Bottom" with Offset="x y" and Size="width height" hangs it at an edge, a corner or the middle, by the same point of its own.
/// </summary>
internal static class RectAttributes
{
    public static readonly string[] Names = ["Box", "Fill", "Anchor", "Offset", "Size", "Pivot"];

    public static void Apply(SceneObject thing, ContentNode element, ContentProblems problems)
    {
        foreach (var name in Names)
        {
            if (element.Find(name) is not { Text: { } text } node) continue;
            try
            {
                Apply(thing.Transform as RectTransform ?? thing.AddComponent<RectTransform>(), name, text);
            }
            catch (FormatException e)
            {
                problems.Add(node.Line, $"{name}: {e.Message}");
            }
        }
    }

    private static void Apply(RectTransform rect, string name, string text)
    {
        switch (name)
        {
            case "Box":
                var box = ContentValues.Numbers(text, 4);
                (rect.AnchorMin, rect.AnchorMax) = (new Vector2(0, 1), new Vector2(0, 1));
                rect.SizeDelta = new Vector2(box[2], box[3]);
                rect.AnchoredPosition = new Vector2(box[0], -box[1]) + new Vector2(rect.Pivot.X, rect.Pivot.Y - 1) * rect.SizeDelta;
                break;
            case "Fill":
                var margins = ContentValues.Numbers(text, 4);
                rect.Stretch(margins[0], margins[3], margins[2], margins[1]);
                break;
            case "Anchor":
                var anchor = (Anchor)ContentValues.Parse(text, typeof(Anchor))!;
                var point = new Vector2((int)anchor % 3 / 2f, 1 - (int)anchor / 3 / 2f);
                (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (point, point, point);
                break;
            case "Offset":
                rect.AnchoredPosition = (Vector2)ContentValues.Parse(text, typeof(Vector2))!;
                break;
            case "Size":
                rect.SetSize((Vector2)ContentValues.Parse(text, typeof(Vector2))!);
                break;
            case "Pivot":
                // The rectangle stays where it is.
                var pivot = (Vector2)ContentValues.Parse(text, typeof(Vector2))!;
                rect.AnchoredPosition += (pivot - rect.Pivot) * rect.SizeDelta;
                rect.Pivot = pivot;
                break;
        }
    }

    private enum Anchor { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }
}
