/*
 * Start records a fade from the graphic's present tint, and Run moves each one on by the frame's
 * time until its age reaches its length.
 */
namespace Engine;

/// <summary>The running colour fades of graphics, at most one for each.</summary>
internal sealed class ColorFades : IFrameSystem
{
    private readonly List<Fade> fades = [];

    public void Start(Graphic graphic, Color target, float seconds, bool ignoreTimeScale)
    {
        // A new fade replaces the running one and begins at the tint reached so far, so the colour
        // doesn't jump.
        fades.RemoveAll(f => f.Graphic == graphic);
        if (seconds <= 0) graphic.Tint = target;
        else if (graphic.Tint != target) fades.Add(new Fade(graphic, graphic.Tint, target, seconds, ignoreTimeScale, 0));
    }

    public void Run()
    {
        // Backwards, since RemoveAt shifts only entries already handled.
        for (var i = fades.Count - 1; i >= 0; i--)
        {
            var fade = fades[i];
            var age = fade.Age + (fade.IgnoreTimeScale ? Time.UnscaledDelta : Time.Delta);
            fade.Graphic.Tint = Color.Lerp(fade.From, fade.To, Math.Min(1, age / fade.Seconds));
            if (age >= fade.Seconds || fade.Graphic.IsDestroyed) fades.RemoveAt(i);
            else fades[i] = fade with { Age = age };
        }
    }

    private readonly record struct Fade(Graphic Graphic, Color From, Color To, float Seconds, bool IgnoreTimeScale, float Age);
}
