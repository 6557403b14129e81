/*
 * Moves swipeArea sideways by as much as the finger has moved since the touch began, and tweens it
 * back to 0 when the touch ends. The injected input manager drives it through three events, which
 * are subscribed at the start and released on destruction.
 */
using System.Numerics;
using Engine;
using Engine.Container;

namespace Foundation.Ui;

/// <summary>Drags a part of the screen along with a swipe and lets it spring back.</summary>
public class HorizontalSwipeUIHandler : Component
{
    private const float PositionResetAnimationDuration = 0.15f;
    private const float PositionResetAnimationDelay = 0.1f;

    [Serialized] private RectTransform swipeArea = null!;
    [Inject] private HorizontalSwipeInputManager inputManager = null!;
    private Vector2 initialTouchPosition;

    protected override void OnStarted()
    {
        inputManager.OnTouchBegin += TouchBegin;
        inputManager.OnHorizontalDrag += Drag;
        inputManager.OnTouchEnd += TouchEnd;
    }

    protected override void OnDestroyed()
    {
        inputManager.OnTouchBegin -= TouchBegin;
        inputManager.OnHorizontalDrag -= Drag;
        inputManager.OnTouchEnd -= TouchEnd;
    }

    protected virtual void TouchEnd()
    {
        // Runs after a touch that never became a swipe, too.
        if (IsThere()) swipeArea.MoveLocalXTo(0, PositionResetAnimationDuration).SetDelay(PositionResetAnimationDelay).SetEase(Ease.OutCubic);
    }

    private void TouchBegin(Vector2 position) => initialTouchPosition = position;

    private void Drag(Vector2 position)
    {
        // Measured from the start of the touch, so nothing adds up between calls. From 0.3 to 0.5
        // on a stage 1000 wide, X becomes 200.
        if (IsThere()) swipeArea.AnchoredPosition = swipeArea.AnchoredPosition with { X = (position.X - initialTouchPosition.X) * Screen.StageWidth };
    }

    private bool IsThere()
    {
        if (swipeArea.Exists()) return true;
        Log.Warning("Swipe area was destroyed while attempting to access it.");
        return false;
    }
}
