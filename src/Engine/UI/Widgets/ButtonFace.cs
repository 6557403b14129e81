using System.Numerics;

namespace Engine;

/// <summary>
/// Places a button's icon and caption in the middle of its face, sizes the caption by the button's height, and moves both:
/// down with the face when pressed, sideways when the player tries a button that is disabled.
/// </summary>
[Requires(typeof(Button))]
public sealed class ButtonFace : LayoutGroup, IPointerDownHandler
{
    private const float DownSeconds = 0.06f, UpSeconds = 0.14f, ShakeSeconds = 0.35f, ShakeWidth = 9;

    /// <summary>How far two lines stand from the middle, as a part of their size.</summary>
    private const float LineShift = 0.65f;

    private static readonly Color DisabledCaption = Color.Parse("#E9E2F0");

    private Button button = null!;
    private (bool Loud, Color Color) enabledCaption;
    private float sunk, shaken;
    private Tween? sinking, shaking;

    [Serialized] public Image? Icon { get; set; }

    [Serialized] public Label? Caption { get; set; }

    /// <summary>A line above them: what the button does, where they tell the price.</summary>
    [Serialized] public Label? Title { get; set; }

    /// <summary>The caption's text.</summary>
    [Serialized]
    public string Text
    {
        get => Caption?.Text ?? "";
        set { if (Caption is not null) Caption.Text = value; }
    }

    /// <summary>The icon's picture; null hides the icon.</summary>
    [Serialized]
    public Picture? Picture
    {
        get => Icon?.Picture;
        set
        {
            if (Icon is null) return;
            Icon.Picture = value;
            Icon.Owner.SetActive(value is not null);
        }
    }

    /// <summary>0: by the button's height.</summary>
    [Serialized] public float CaptionSize { get; set; }

    /// <summary>The thick lower edge that the face stands on.</summary>
    private float Lip => MathF.Round(Math.Clamp(RectTransform.Size.Y * 0.1f, 7, 16));

    private bool HasCaption => Caption is { Owner.ActiveSelf: true, Text.Length: > 0 };

    private bool HasTitle => Title is { Owner.ActiveSelf: true };

    private bool HasIcon => Icon is { Owner.ActiveSelf: true };

    void IPointerDownHandler.OnPointerDown(PointerEvent e)
    {
        if (button.IsInteractable || shaking is { IsActive: true }) return;
        shaking = Tween.Shake(SetShaken, ShakeWidth, ShakeSeconds).IgnoreTimeScale();
    }

    protected internal override void OnCreated()
    {
        base.OnCreated();
        button = GetComponent<Button>()!;
        if (Caption is not null) enabledCaption = (Caption.Loud, Caption.Color);
        button.StateChanged += Show;
    }

    protected internal override void OnActivated()
    {
        base.OnActivated();
        Show(button.CurrentState, instant: true);
    }

    protected override Vector2 MeasureChildren(List<RectTransform> children, float width)
    {
        var size = CaptionHeight;
        return new Vector2(ContentWidth(size) + size, RectTransform.Size.Y);
    }

    protected override void ArrangeChildren(List<RectTransform> children, Rect inside)
    {
        var (width, height) = (inside.Width, inside.Height);
        var size = CaptionHeight;
        // Long captions shrink; they never wrap.
        var room = width - height * 0.5f;
        size *= Math.Min(1, room / Math.Max(1, ContentWidth(size)));

        var left = (width - ContentWidth(size)) / 2 + shaken;
        var middle = (height - Lip) / 2 + 1 + sunk * (Lip - 3);
        if (HasTitle)
        {
            Place(Title!.RectTransform, shaken, middle - size * (1 + LineShift), width, size * 2);
            middle += size * LineShift;
        }
        if (HasIcon)
        {
            var icon = IconSize(size);
            Place(Icon!.RectTransform, left, middle - icon / 2, icon, icon);
            left += icon + (HasCaption ? size * 0.28f : 0);
        }
        if (!HasCaption) return;
        Caption!.FontSize = size;
        Place(Caption.RectTransform, left, middle - size, Caption.MeasureWidth(size), size * 2);
    }

    private float CaptionHeight => CaptionSize > 0 ? CaptionSize : MathF.Round(RectTransform.Size.Y * (HasTitle ? 0.28f : 0.4f));

    private float IconSize(float captionSize) => HasCaption ? captionSize * 1.35f : RectTransform.Size.Y * 0.62f;

    private float ContentWidth(float size) =>
        (HasIcon ? IconSize(size) : 0) + (HasCaption ? Caption!.MeasureWidth(size) : 0) + (HasIcon && HasCaption ? size * 0.28f : 0);

    private void Show(WidgetState state, bool instant)
    {
        if (Caption is not null)
            (Caption.Loud, Caption.Color) = state == WidgetState.Disabled ? (true, DisabledCaption) : enabledCaption;
        if (Title is not null) Title.Color = state == WidgetState.Disabled ? DisabledCaption : Color.White;
        Sink(state == WidgetState.Pressed ? 1 : 0, instant);
        MarkStale();
    }

    private void Sink(float depth, bool instant)
    {
        sinking?.Kill();
        if (instant) sunk = depth;
        if (sunk == depth) return;
        sinking = Tween.To(() => sunk, SetSunk, depth, depth > 0 ? DownSeconds : UpSeconds).SetEase(depth > 0 ? Ease.OutQuad : Ease.OutBack).IgnoreTimeScale();
    }

    private void SetSunk(float value)
    {
        sunk = value;
        MarkStale();
    }

    private void SetShaken(float value)
    {
        shaken = value;
        MarkStale();
    }
}
