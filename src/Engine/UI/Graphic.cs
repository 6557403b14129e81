using System.Numerics;

namespace Engine;

/// <summary>Something that a canvas draws in its object's rectangle.</summary>
[Requires(typeof(RectTransform))]
public abstract class Graphic : Component
{
    private Tween? fade;
    private bool takesPointer = true;

    [Serialized] public Color Color { get; set; } = Color.White;

    public float Alpha { get => Color.A; set => Color = Color.WithAlpha(value); }

    /// <summary>Null: drawn plainly.</summary>
    [Serialized] public Material? Material { get; set; }

    /// <summary>How much colour it loses, 0 to 1: for what cannot be had now. Costs no material.</summary>
    [Serialized] public float Greyed { get; set; }

    /// <summary>False: the pointer goes through to what lies behind.</summary>
    [Serialized]
    public bool TakesPointer
    {
        get => takesPointer;
        set
        {
            if (takesPointer == value) return;
            takesPointer = value;
            Owner?.NotifyWatchers();
        }
    }

    /// <summary>The nearest canvas above; null outside of any.</summary>
    public Canvas? Canvas => Owner.GetComponentInParent<Canvas>();

    internal IVertexModifier? Modifier { get; set; }

    /// <summary>Multiplies the colour: widgets show their states with it.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>Takes the tint to a colour and opacity; a later call replaces an earlier one.</summary>
    public void CrossFadeColor(Color target, float seconds)
    {
        fade?.Kill();
        fade = null;
        if (seconds <= 0 || Tint == target)
        {
            Tint = target;
            return;
        }
        fade = Tween.To(() => Tint, tint => Tint = tint, target, seconds).SetEase(Ease.Linear).IgnoreTimeScale();
    }

    protected internal override void OnActivated() => Owner.NotifyWatchers();

    protected internal override void OnDeactivated() => Owner.NotifyWatchers();

    /// <param name="place">From the object's units to those of the canvas.</param>
    /// <param name="color">With tint and canvas groups.</param>
    protected internal abstract void Draw(Batcher batcher, in Matrix4x4 place, Color color);
}
