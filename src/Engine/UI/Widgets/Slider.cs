using System.Numerics;

namespace Engine;

/// <summary>A value between two ends, shown by a fill and, for one that the player moves, a handle. Progress bars are sliders that are not interactable.</summary>
public class Slider : Selectable, IPointerDragHandler
{
    private float value;

    public event Action<float>? Changed;

    // These stand before the value: content and copies set the members in this order, and the value keeps to its ends.
    [Serialized] public float Minimum { get; set; }

    [Serialized] public float Maximum { get; set; } = 1;

    [Serialized] public bool WholeNumbers { get; set; }

    /// <summary>Kept between the ends; what is no number is ignored.</summary>
    [Serialized]
    public float Value
    {
        get => value;
        set => Set(value, notify: true);
    }

    /// <summary>Stretched from the start of its parent to the value; as long as it is high, at least, so that round ends stay round.</summary>
    [Serialized] public RectTransform? Fill { get; set; }

    /// <summary>Set on the value, along its parent's width.</summary>
    [Serialized] public RectTransform? Handle { get; set; }

    /// <summary>The value as a part of the way, 0 to 1.</summary>
    public float Part => Maximum > Minimum ? (value - Minimum) / (Maximum - Minimum) : 0;

    public void SetValueWithoutNotify(float value) => Set(value, notify: false);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        Follow(e);
    }

    public void OnPointerDrag(PointerEvent e) => Follow(e);

    protected internal override void OnActivated()
    {
        base.OnActivated();
        Show();
    }

    private void Follow(PointerEvent e)
    {
        if (!IsInteractable || Owner.GetComponentInParent<Canvas>() is not { } canvas) return;
        var track = Handle?.Parent as RectTransform ?? Fill?.Parent as RectTransform ?? (RectTransform)Transform;
        var part = (track.ToLocal(e.WorldPoint(canvas)).X - track.Rect.X) / Math.Max(1, track.Size.X);
        Value = Minimum + Math.Clamp(part, 0, 1) * (Maximum - Minimum);
    }

    private void Set(float next, bool notify)
    {
        if (float.IsNaN(next)) return;
        if (WholeNumbers) next = MathF.Round(next);
        next = Math.Clamp(next, Minimum, Math.Max(Minimum, Maximum));
        if (next == value) return;
        value = next;
        Show();
        if (notify && Owner is { IsInert: false }) Changed.RaiseGuarded(this, next);
    }

    private void Show()
    {
        if (Fill is not null)
        {
            (Fill.AnchorMin, Fill.AnchorMax, Fill.Pivot) = (Fill.AnchorMin with { X = 0 }, Fill.AnchorMax with { X = Part }, new Vector2(0, 0.5f));
            var length = (Fill.Parent as RectTransform)?.Size.X * Part ?? 0;
            Fill.SizeDelta = Fill.SizeDelta with { X = Part > 0 ? Math.Max(0, Fill.Size.Y - length) : 0 };
        }
        if (Handle is not null)
        {
            (Handle.AnchorMin, Handle.AnchorMax) = (Handle.AnchorMin with { X = Part }, Handle.AnchorMax with { X = Part });
        }
    }
}
