using Engine;
using Foundation.Ui;

namespace Game.Footballers;

/// <summary>While the player swipes to another tab, nothing scrolls up and down.</summary>
public sealed class DeckUIScrollBlocker : HorizontalSwipeUIClickBlocker
{
    private ScrollView[] scrollViews = [];

    protected override void OnStarted()
    {
        base.OnStarted();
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
