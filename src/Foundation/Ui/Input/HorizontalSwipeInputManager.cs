using System.Numerics;

namespace Foundation.Ui;

/// <summary>Hears swipes from tab to tab. A touch that begins under a popup belongs to the popup.</summary>
public sealed class HorizontalSwipeInputManager : IInputManager
{
    private readonly HorizontalSwipeGesture horizontalSwipeGesture = new();
    private bool ignoreTouch;

    /// <summary>Positions are fractions of the view.</summary>
    public event Action<Vector2>? OnTouchBegin;
    public event Action? OnTouchEnd;
    public event Action? OnHorizontalSwipeBegin;
    public event Action<Vector2>? OnHorizontalDrag;
    public event Action<SwipeDirection>? OnHorizontalSwipeFinished;

    public void Register()
    {
        // Where a touch under way has begun is not known here.
        ignoreTouch = true;
        InputManager.Instance?.RegisterInput(this);
    }

    public void Unregister() => InputManager.Instance?.UnregisterInput(this);

    public void TouchBegin()
    {
        ignoreTouch = GameUIManager.Instance.GetActiveTypesOnLayer(GameUILayers.Popup).Count > 0;
        if (ignoreTouch) return;
        // A screen that goes before the touch becomes a swipe must not hear of it.
        horizontalSwipeGesture.Begin(
            () => OnHorizontalSwipeBegin?.Invoke(), position => OnHorizontalDrag?.Invoke(position), direction => OnHorizontalSwipeFinished?.Invoke(direction), Position);
        OnTouchBegin?.Invoke(horizontalSwipeGesture.InitialTouchPosition);
    }

    public void TouchMove()
    {
        if (!ignoreTouch) horizontalSwipeGesture.Update(Position);
    }

    public void TouchEnd()
    {
        if (ignoreTouch) return;
        horizontalSwipeGesture.End();
        OnTouchEnd?.Invoke();
    }

    private static Vector2 Position => InputManager.Instance!.GetMousePositionOnViewport();
}
