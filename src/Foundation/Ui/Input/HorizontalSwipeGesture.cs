using System.Numerics;
using Engine;

namespace Foundation.Ui;

/// <summary>The direction in which the finger moved.</summary>
public enum SwipeDirection { Left = 1, Right = -1 }

/// <summary>Tells horizontal swipes from other touches. Positions are fractions of the view: 0 to 1.</summary>
public sealed class HorizontalSwipeGesture
{
    private const long SwipeDurationThresholdInMilliseconds = 500;
    private const float OngoingSwipeDistanceThreshold = 0.05f;
    private const float FinishedSwipeDistanceThreshold = 0.25f;
    private const float SwipeCooldownInMilliseconds = 500;

    private double beganAt;
    private double? lastSwipeAt;
    private Vector2 currentSwipeVector;
    private bool isHorizontalSwiping;

    /// <summary>The touch went another way first and is no swipe, wherever it goes from there.</summary>
    private bool ignoreGesture;

    private Action? onHorizontalSwipeBegin;
    private Action<Vector2>? onHorizontalDrag;
    private Action<SwipeDirection>? onHorizontalSwipeFinished;

    public Vector2 InitialTouchPosition { get; private set; }

    public bool IsSwipeMostlyHorizontal => currentSwipeVector.X * currentSwipeVector.X > currentSwipeVector.Y * currentSwipeVector.Y;

    public bool IsCooldownSurpassed => lastSwipeAt is not { } last || MillisecondsSince(last) >= SwipeCooldownInMilliseconds;

    public void Begin(Action? swipeBegin, Action<Vector2>? drag, Action<SwipeDirection>? swipeFinished, Vector2 position)
    {
        (onHorizontalSwipeBegin, onHorizontalDrag, onHorizontalSwipeFinished) = (swipeBegin, drag, swipeFinished);
        // The last touch may never have ended here.
        isHorizontalSwiping = ignoreGesture = false;
        InitialTouchPosition = position;
        currentSwipeVector = Vector2.Zero;
        beganAt = Time.RealNow;
    }

    public void Update(Vector2 position)
    {
        currentSwipeVector = position - InitialTouchPosition;
        if (ignoreGesture) return;
        if (!isHorizontalSwiping)
        {
            if (MathF.Abs(currentSwipeVector.X) <= OngoingSwipeDistanceThreshold) return;
            ignoreGesture = !IsSwipeMostlyHorizontal;
            if (ignoreGesture) return;
            OneShotInvokeHorizontalSwipeBegin();
        }
        onHorizontalDrag?.Invoke(position);
    }

    /// <summary>From now on the touch counts as a swipe, however far it has come. That it begins is told once.</summary>
    public void OneShotInvokeHorizontalSwipeBegin()
    {
        if (isHorizontalSwiping) return;
        isHorizontalSwiping = true;
        onHorizontalSwipeBegin?.Invoke();
    }

    public void End()
    {
        var valid = !ignoreGesture && IsCooldownSurpassed && IsFarEnough();
        isHorizontalSwiping = ignoreGesture = false;
        if (!valid) return;
        lastSwipeAt = Time.RealNow;
        onHorizontalSwipeFinished?.Invoke(currentSwipeVector.X > 0 ? SwipeDirection.Right : SwipeDirection.Left);
    }

    private bool IsFarEnough()
    {
        var distance = MathF.Abs(currentSwipeVector.X);
        var isFast = MillisecondsSince(beganAt) <= SwipeDurationThresholdInMilliseconds;
        return distance > (isFast ? OngoingSwipeDistanceThreshold : FinishedSwipeDistanceThreshold);
    }

    private static double MillisecondsSince(double time) => Math.Round((Time.RealNow - time) * 1000, 3);
}
