/*
 * Draws the table's position as a row of dots on one panel, a selected dot plus a plain one for
 * each other offer; UpdateDots fits them to OffersOfType, and DestroyDots drops them all when no
 * offer is current or the table leaves.
 */
using Engine;

namespace Foundation.Promotions;

// A dot for each offer; that of the current one stands out.
public partial class CyclicTable
{
    private readonly List<SceneObject> dots = [];

    [Serialized] private Template? dotTemplate, selectedDotTemplate;
    [Serialized] private uint dotMargin = 25;

    private SceneObject? selectedDot;

    /// <summary>Null without templates for them.</summary>
    internal SceneObject? DotsPanel { get; private set; }

    private void UpdateDots()
    {
        if (dotTemplate is null || selectedDotTemplate is null) return;
        if (CurrentOffer is null)
        {
            DestroyDots();
            return;
        }
        DotsPanel ??= MakeDotsPanel();
        selectedDot ??= selectedDotTemplate.Copy(DotsPanel);
        while (dots.Count < OffersOfType.Count - 1) dots.Add(dotTemplate.Copy(DotsPanel));
        // With four offers three plain dots stay, since selectedDot fills the fourth place; at
        // index 2 it stands third in the row.
        while (dots.Count >= OffersOfType.Count)
        {
            dots[^1].Destroy();
            dots.RemoveAt(dots.Count - 1);
        }
        selectedDot.SiblingIndex = CurrentOfferIndex;
    }

    private SceneObject MakeDotsPanel()
    {
        var panel = new SceneObject("Dots Panel");
        panel.AddComponent<RectTransform>();
        var row = panel.AddComponent<HorizontalLayout>();
        (row.Spacing, row.Align) = (dotMargin, Align.Center);
        return panel;
    }

    private void DestroyDots()
    {
        DotsPanel?.Destroy();
        (DotsPanel, selectedDot) = (null, null);
        // The plain dots were copied onto the panel and go with it, so the list is only emptied.
        dots.Clear();
    }
}
