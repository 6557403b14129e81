/*
 * Puts a table's displays on the screen and moves them with tweens. The first SwitchDisplay opens
 * the table: it places arrows and dots, tells the layout delegate and slides the display in. Later
 * calls find the former display and only exchange the two, until RemoveTable clears displayHolder
 * and the next call opens anew. Arrows, dots and displays come from the CyclicTable, so they are
 * only detached and hidden here, not destroyed.
 */
using System.Numerics;
using Engine;

namespace Foundation.Promotions;

/// <summary>Slides the layouts of a table in and out, between its arrows and above its dots.</summary>
public class DefaultCyclicTableManager : Component, IPromotionCyclicTableComponentManager
{
    private const float SlideSeconds = 0.5f;

    [Serialized] private RectTransform previousOfferArrowTransform = null!, nextOfferArrowTransform = null!;
    [Serialized] private RectTransform dotsParentTransform = null!;
    [Serialized] private RectTransform displayPlaceholderTransform = null!;

    /// <summary>
    /// The table hands over the same cached display again, which must not get a second button.
    /// </summary>
    private readonly HashSet<SceneObject> withExitButton = [];
    private SceneObject? displayHolder;

    /// <summary>It may ask for its first display before this component has begun.</summary>
    protected CyclicTable Component => field ??= GetComponent<CyclicTable>()!;

    public virtual bool SwitchDisplay(SceneObject displayHolder, DisplayDirection direction)
    {
        if (!PromoManager.LayoutDelegate.CanShowPromotionDisplayForComponent(Component)) return false;
        var former = this.displayHolder;
        this.displayHolder = displayHolder;
        displayHolder.SetParent(displayPlaceholderTransform.Owner, keepWorldPlacement: false);
        displayHolder.SetActive(true);
        // It keeps its button when it comes again.
        if (withExitButton.Add(displayHolder)) Component.MakeExitButton(displayHolder);
        if (former.Exists())
        {
            // The former display leaves on the opposite side: for FromRight the new one starts at
            // +StageWidth and the old one goes to -StageWidth. It is taken out only after its
            // slide.
            Slide(former, Vector2.Zero, -Way(direction)).OnComplete(() => TakeOut(former));
            Slide(displayHolder, Way(direction), Vector2.Zero);
            return true;
        }
        Put(Component.PreviousOfferArrow, previousOfferArrowTransform);
        Put(Component.NextOfferArrow, nextOfferArrowTransform);
        Put(Component.DotsPanel, dotsParentTransform);
        PromoManager.LayoutDelegate.ComponentWillShowDisplay(Component);
        // An opening comes from the right, whatever direction was passed.
        Slide(displayHolder, Way(DisplayDirection.FromRight), Vector2.Zero);
        return true;
    }

    public virtual void RemoveTable()
    {
        if (!displayHolder.Exists()) return;
        PromoManager.LayoutDelegate.ComponentClosedDisplay(Component);
        // A former display that is still sliding out is not among these; its OnComplete takes it
        // out.
        foreach (var part in (SceneObject?[])[displayHolder, Component.PreviousOfferArrow, Component.NextOfferArrow, Component.DotsPanel]) TakeOut(part);
        displayHolder = null;
    }

    public virtual void OnNextOfferButtonClick() { }

    public virtual void OnPreviousOfferButtonClick() { }

    private static Tween Slide(SceneObject display, Vector2 from, Vector2 to)
    {
        var place = (RectTransform)display.Transform;
        // A display may come back within the half second, and two tweens would then pull at one
        // position.
        Tween.KillAll(place);
        place.AnchoredPosition = from;
        return place.AnchoredPositionTo(to, SlideSeconds).SetEase(Ease.OutCubic);
    }

    /// <summary>From the middle to where a display waits.</summary>
    private static Vector2 Way(DisplayDirection direction) => direction switch
    {
        DisplayDirection.FromTop => new Vector2(0, Screen.StageHeight),
        DisplayDirection.FromBottom => new Vector2(0, -Screen.StageHeight),
        DisplayDirection.FromLeft => new Vector2(-Screen.StageWidth, 0),
        _ => new Vector2(Screen.StageWidth, 0),
    };

    private static void Put(SceneObject? part, RectTransform place)
    {
        part?.SetParent(place.Owner, keepWorldPlacement: false);
        part?.SetActive(true);
    }

    private static void TakeOut(SceneObject? part)
    {
        if (!part.Exists()) return;
        Tween.KillAll(part.Transform);
        part.SetActive(false);
        part.SetParent(null, keepWorldPlacement: false);
    }
}
