using Engine;

namespace Foundation.Ui;

/// <summary>Moves its canvas between the cameras as the blur asks: below it, sharp above it, or back to its own.</summary>
[Requires(typeof(Canvas))]
public sealed class CanvasBlurController : Component
{
    private Canvas canvas = null!;
    private Camera? originCamera;
    private BlurManager? manager;

    /// <summary>When false, the canvas keeps the camera that it got at its start.</summary>
    [Serialized] public bool RefreshOnBlurUpdate { get; set; } = true;

    protected override void OnCreated() => canvas = GetComponent<Canvas>()!;

    protected override void OnStarted()
    {
        originCamera = canvas.Camera;
        manager = BlurManager.Instance;
        if (manager is null) return;
        ChooseCamera();
        manager.OnBlurStackUpdatedEvent += Refresh;
    }

    protected override void OnDestroyed()
    {
        if (manager is not null) manager.OnBlurStackUpdatedEvent -= Refresh;
    }

    private void Refresh()
    {
        if (RefreshOnBlurUpdate) ChooseCamera();
    }

    private void ChooseCamera()
    {
        // What was blurred gets sharp with the fade, not before it.
        if (manager!.IsEnding) return;
        canvas.Camera = !manager.IsActive ? originCamera : manager.ShouldBlurEverything ? Camera.Main : manager.ExclusionCamera;
    }
}
