using Engine;
using Engine.Container;

namespace Foundation.Ui;

/// <summary>A touch that became a swipe does not click the button it began on.</summary>
public class HorizontalSwipeUIClickBlocker : Component
{
    [Inject] private HorizontalSwipeInputManager inputManager = null!;

    /// <summary>Blocked by this touch; it was usable before.</summary>
    private Button? button;

    protected override void OnStarted()
    {
        inputManager.OnHorizontalSwipeBegin += OnHorizontalSwipeBegin;
        inputManager.OnTouchEnd += TouchEnd;
    }

    protected override void OnDestroyed()
    {
        inputManager.OnHorizontalSwipeBegin -= OnHorizontalSwipeBegin;
        inputManager.OnTouchEnd -= TouchEnd;
        // The button may outlive this screen, as the menu's tabs do.
        Release();
    }

    protected virtual void OnHorizontalSwipeBegin()
    {
        button = EventSystem.Current?.Selected?.GetComponent<Button>();
        if (button is not { Interactable: true }) button = null;
        else button.Interactable = false;
    }

    protected virtual void TouchEnd() => Release();

    private void Release()
    {
        if (button.Exists()) button.Interactable = true;
        button = null;
    }
}
