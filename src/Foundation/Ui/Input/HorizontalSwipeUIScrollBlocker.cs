/*
 * Remembers at start which scroll views below its owner scroll vertically, turns that off when a
 * horizontal swipe begins and on again when the touch ends.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>While the player swipes to another tab, nothing scrolls up and down.</summary>
public abstract class HorizontalSwipeUIScrollBlocker : HorizontalSwipeUIClickBlocker
{
    private ScrollView[] scrollViews = [];

    protected override void OnStarted()
    {
        base.OnStarted();
        // Views that are not vertical now are left out, so TouchEnd cannot make them scroll
        // vertically.
        scrollViews = [.. Owner.GetComponentsInChildren<ScrollView>().Where(view => view.Vertical)];
    }

    protected override void OnHorizontalSwipeBegin()
    {
        base.OnHorizontalSwipeBegin();
        foreach (var view in scrollViews) view.Vertical = false;
    }

    protected override void TouchEnd()
    {
        base.TouchEnd();
        foreach (var view in scrollViews) view.Vertical = true;
    }
}
