using System.Numerics;

namespace Engine;

/// <summary>Moves its content behind a viewport: by drag with a swing at the end, by wheel, or by code.</summary>
[Requires(typeof(RectTransform))]
public class ScrollView : Component, IPointerDownHandler, IPointerBeginDragHandler, IPointerDragHandler, IPointerEndDragHandler, IPointerWheelHandler
{
    // What is left of a swing after a second.
    private const float Friction = 0.135f;

    /// <summary>The same of the way back from beyond an end.</summary>
    private const float Return = 0.00005f;

    /// <summary>The same of the way that the wheel has asked for.</summary>
    private const float WheelGlide = 0.0000001f;

    /// <summary>The same of the speed of a pointer that rests.</summary>
    private const float Rest = 0.0001f;
    private const float SlowestSwing = 20;
    private const float WheelStep = 140;

    private Vector2 velocity;
    private Vector2 grabbed;
    private Vector3 grabPoint;
    private bool isDragged;
    private Vector2? wheelGoal;
    private Vector2 told = new(float.NaN);

    /// <summary>Raised with the normalised position after the content has moved.</summary>
    public event Action<Vector2>? Scrolled;

    /// <summary>What moves. Its anchors stay; its size is the whole length.</summary>
    [Serialized] public RectTransform? Content { get; set; }

    /// <summary>What the content is seen through; this object's own rectangle without one.</summary>
    [Serialized] public RectTransform? Viewport { get; set; }

    [Serialized] public bool Horizontal { get; set; }

    [Serialized] public bool Vertical { get; set; } = true;

    /// <summary>False: the player cannot move the content; code can.</summary>
    [Serialized] public bool AcceptsInput { get; set; } = true;

    public RectTransform View => Viewport ?? (RectTransform)Transform;

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get => velocity; set => velocity = value; }

    /// <summary>(0, 1) shows the upper left corner of the content, (1, 0) the lower right one. 0 and 1 stand for content that has room enough.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (hidden, offset) = (Hidden, Offset);
            return new Vector2(hidden.X > 0 ? offset.X / hidden.X : 0, hidden.Y > 0 ? 1 - offset.Y / hidden.Y : 1);
        }
        set
        {
            StopMoving();
            Offset = new Vector2(value.X, 1 - value.Y) * Hidden;
            Tell();
        }
    }

    public float VerticalPosition { get => NormalizedPosition.Y; set => NormalizedPosition = NormalizedPosition with { Y = value }; }

    /// <summary>How far the content has moved: to the left and up, from its upper left corner lying on the viewport's.</summary>
    public Vector2 Offset
    {
        get
        {
            if (Content is null) return Vector2.Zero;
            var corner = UpperLeft(View) - UpperLeftOfContent();
            return new Vector2(corner.X, -corner.Y);
        }
        set
        {
            if (Content is null || value == Offset || !float.IsFinite(value.X + value.Y)) return;
            var change = value - Offset;
            Content.AnchoredPosition += new Vector2(-change.X, change.Y);
        }
    }

    /// <summary>How much of the content the viewport has no room for.</summary>
    public Vector2 Hidden => Content is null ? Vector2.Zero : Vector2.Max(Vector2.Zero, Content.Size - View.Size);

    public void StopMoving() => (velocity, wheelGoal) = (Vector2.Zero, null);

    public void OnPointerDown(PointerEvent e) => StopMoving();

    public void OnPointerBeginDrag(PointerEvent e)
    {
        if (!AcceptsInput || Content is null || ViewPoint(e) is not { } point) return;
        (isDragged, grabbed, grabPoint) = (true, Offset, point);
        OnDragStarted();
    }

    public void OnPointerDrag(PointerEvent e)
    {
        if (!isDragged || !AcceptsInput || ViewPoint(e) is not { } point) return;
        var moved = new Vector2(grabPoint.X - point.X, point.Y - grabPoint.Y) * Directions;
        var wanted = grabbed + moved;
        var before = Offset;
        Offset = new Vector2(Stretch(wanted.X, Hidden.X, View.Size.X), Stretch(wanted.Y, Hidden.Y, View.Size.Y));
        if (Time.UnscaledDelta > 0) velocity = Vector2.Lerp(velocity, (Offset - before) / Time.UnscaledDelta, 0.5f);
        Tell();
    }

    public void OnPointerEndDrag(PointerEvent e) => isDragged = false;

    public void OnPointerWheel(PointerEvent e)
    {
        // Fingers that scroll on a touchpad also drift sideways.
        var notches = Vertical ? e.Wheel : e.Wheel + e.SideWheel;
        if (!AcceptsInput || notches == 0) return;
        OnDragStarted();
        var step = -notches * WheelStep * (Vertical ? new Vector2(0, 1) : new Vector2(1, 0));
        velocity = Vector2.Zero;
        wheelGoal = Vector2.Clamp((wheelGoal ?? Offset) + step, Vector2.Zero, Hidden);
    }

    protected internal override void OnLateFrame()
    {
        if (Content is null) return;
        if (isDragged) velocity *= MathF.Pow(Rest, Time.UnscaledDelta);
        else if (wheelGoal is { } goal) FollowWheel(goal);
        else Glide();
        Tell();
    }

    protected internal override void OnDeactivated()
    {
        isDragged = false;
        StopMoving();
    }

    /// <summary>The player has taken hold: movements by code end.</summary>
    protected virtual void OnDragStarted() { }

    protected virtual void OnScrolled() { }

    private Vector2 Directions => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    private void FollowWheel(Vector2 goal)
    {
        var left = (goal - Offset) * MathF.Pow(WheelGlide, Time.UnscaledDelta);
        if (left.Length() < 0.5f) (left, wheelGoal) = (Vector2.Zero, null);
        Offset = goal - left;
    }

    private void Glide()
    {
        var (offset, seconds) = (Offset, Time.UnscaledDelta);
        var inside = Vector2.Clamp(offset, Vector2.Zero, Hidden);
        var beyond = (offset - inside) * Directions;
        if (beyond == Vector2.Zero && velocity == Vector2.Zero) return;

        velocity *= MathF.Pow(Friction, seconds);
        if (velocity.Length() < SlowestSwing) velocity = Vector2.Zero;
        if (beyond != Vector2.Zero)
        {
            velocity *= MathF.Pow(Return, seconds);
            beyond *= MathF.Pow(Return, seconds);
            offset = beyond.Length() < 0.5f && velocity == Vector2.Zero ? inside : inside + beyond;
        }
        Offset = offset + velocity * seconds;
    }

    private void Tell()
    {
        var position = NormalizedPosition;
        if (position == told) return;
        told = position;
        OnScrolled();
        Scrolled.RaiseGuarded(this, position);
    }

    /// <summary>Beyond its ends the content follows the pointer ever less.</summary>
    private static float Stretch(float wanted, float end, float view)
    {
        var beyond = wanted < 0 ? wanted : wanted > end ? wanted - end : 0;
        if (beyond == 0) return wanted;
        var given = (1 - 1 / (Math.Abs(beyond) * 0.55f / Math.Max(1, view) + 1)) * view;
        return wanted - beyond + MathF.CopySign(given, beyond);
    }

    private Vector3? ViewPoint(PointerEvent e) => Owner.GetComponentInParent<Canvas>() is { } canvas ? View.ToLocal(e.WorldPoint(canvas)) : null;

    private Vector2 UpperLeftOfContent()
    {
        var corner = View.ToLocal(Content!.ToWorld(new Vector3(Content.Rect.X, Content.Rect.Top, 0)));
        return new Vector2(corner.X, corner.Y);
    }

    private static Vector2 UpperLeft(RectTransform rect) => new(rect.Rect.X, rect.Rect.Top);
}
