using Engine;

namespace Foundation.Ui;

/// <summary>Fades the canvas group in, and out again when inverted. Author its alpha as the start value: the first step comes a frame after the run begins.</summary>
public class UIFadeTransition : UICanvasTransition
{
    [Serialized] private float duration = 1;
    [Serialized] private float startValue;
    [Serialized] private float endValue = 1;

    protected float StartValue => Inverted ? endValue : startValue;

    protected float EndValue => Inverted ? startValue : endValue;

    protected float Alpha { get => CanvasGroup.Alpha; set => CanvasGroup.Alpha = value; }

    /// <summary>In seconds of scaled time.</summary>
    public void SetDuration(float value) => duration = value;

    /// <summary>Shows the beginning at once.</summary>
    protected override void Init()
    {
        base.Init();
        StartTime = Time.Now;
        UpdateAlpha();
    }

    protected override void OnFrame()
    {
        UpdateAlpha();
        if (HasReachedEnd()) Stop();
    }

    protected void UpdateAlpha()
    {
        var t = duration == 0 ? 1 : Math.Clamp((float)(Time.Now - StartTime) / duration, 0, 1);
        // The interpolated value can miss the end by a rounding error, and the fade would never end.
        Alpha = t == 1 ? EndValue : StartValue + (EndValue - StartValue) * t;
    }

    protected bool HasReachedEnd() => Inverted ? Alpha <= EndValue : Alpha >= EndValue;
}
