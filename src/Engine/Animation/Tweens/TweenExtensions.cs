/*
 * Builds ready-made tweens from a getter, a setter and an absolute end value. The getter is read
 * once, when the delay is over, so the start is whatever the component shows then. The component
 * becomes the target: KillAll finds the tween by that very object, and TweenSystem kills it once
 * the component is destroyed. Starting one doesn't stop an earlier tween of the same value.
 */
using System.Numerics;

namespace Engine;

/// <summary>The common tweens. Each belongs to the component that it moves.</summary>
public static class TweenExtensions
{
    /// <summary>
    /// With the default OutQuad, a fade from 1 to 0 in 2 seconds shows 0.25 after 1 second.
    /// </summary>
    public static Tween FadeTo(this CanvasGroup group, float alpha, float seconds) => Tween.To(() => group.Alpha, a => group.Alpha = a, alpha, seconds).SetTarget(group);

    public static Tween FadeTo(this Graphic graphic, float alpha, float seconds) => Tween.To(() => graphic.Alpha, a => graphic.Alpha = a, alpha, seconds).SetTarget(graphic);

    public static Tween ColorTo(this Graphic graphic, Color color, float seconds) => Tween.To(() => graphic.Color, c => graphic.Color = c, color, seconds).SetTarget(graphic);

    public static Tween FillTo(this Image image, float amount, float seconds) => Tween.To(() => image.FillAmount, a => image.FillAmount = a, amount, seconds).SetTarget(image);

    public static Tween ValueTo(this Slider slider, float value, float seconds) => Tween.To(() => slider.Value, v => slider.Value = v, value, seconds).SetTarget(slider);

    public static Tween ScaleTo(this Transform transform, Vector3 scale, float seconds) =>
        Tween.To(() => transform.LocalScale, s => transform.LocalScale = s, scale, seconds).SetTarget(transform);

    /// <summary>
    /// Start and end are in world space, so the end stays put even when the parent moves.
    /// </summary>
    public static Tween MoveTo(this Transform transform, Vector3 position, float seconds) =>
        Tween.To(() => transform.Position, p => transform.Position = p, position, seconds).SetTarget(transform);

    public static Tween MoveLocalTo(this Transform transform, Vector3 position, float seconds) =>
        Tween.To(() => transform.LocalPosition, p => transform.LocalPosition = p, position, seconds).SetTarget(transform);

    /// <summary>
    /// Writes X into the position as it is at that moment, so Y and Z stay free for other tweens.
    /// </summary>
    public static Tween MoveLocalXTo(this Transform transform, float x, float seconds) =>
        Tween.To(() => transform.LocalPosition.X, v => transform.LocalPosition = transform.LocalPosition with { X = v }, x, seconds).SetTarget(transform);

    public static Tween AnchoredPositionTo(this RectTransform rect, Vector2 position, float seconds) =>
        Tween.To(() => rect.AnchoredPosition, p => rect.AnchoredPosition = p, position, seconds).SetTarget(rect);
}
