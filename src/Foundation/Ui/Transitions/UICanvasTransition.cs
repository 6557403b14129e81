using Engine;

namespace Foundation.Ui;

/// <summary>A transition of the canvas group on the same object.</summary>
public class UICanvasTransition : UIBaseTransition
{
    protected CanvasGroup CanvasGroup { get; private set; } = null!;

    protected override void OnCreated() => CanvasGroup = GetComponent<CanvasGroup>()!;
}
