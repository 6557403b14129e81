using Engine;

namespace Foundation.Ui;

/// <summary>Swings the canvas group's alpha to and fro for as long as it is enabled. Its run never ends: no place for it on a window's root.</summary>
public sealed class UIFadeLoopTransition : UIFadeTransition
{
    protected override void OnCreated()
    {
        base.OnCreated();
        Init();
    }

    public override void Stop() { }

    protected override void OnFrame()
    {
        UpdateAlpha();
        if (!HasReachedEnd()) return;
        Inverted = !Inverted;
        StartTime = Time.Now;
    }
}
