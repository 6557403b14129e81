using Engine;

namespace Foundation.Ui;

public sealed class CanvasBlurController : BlurredCanvas<BlurManager>
{
    /// <summary>When false, the canvas keeps the camera that it got at its start.</summary>
    [Serialized] public bool RefreshOnBlurUpdate { get; set; } = true;

    protected override void Refresh()
    {
        if (RefreshOnBlurUpdate) base.Refresh();
    }
}
