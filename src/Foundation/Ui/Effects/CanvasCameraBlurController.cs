using Engine;

namespace Foundation.Ui;

/// <summary>Moves its canvas between the cameras as the <see cref="BlurController"/> asks.</summary>
[Requires(typeof(Canvas))]
public sealed class CanvasCameraBlurController : Component
{
    private Canvas canvas = null!;
    private Camera? originCamera;
    private BlurController? controller;

    protected override void OnCreated() => canvas = GetComponent<Canvas>()!;

    protected override void OnStarted()
    {
        originCamera = canvas.Camera;
        controller = BlurController.Instance;
        if (controller is null) return;
        ChooseCamera();
        controller.OnBlurStackUpdatedEvent += ChooseCamera;
    }

    protected override void OnDestroyed()
    {
        if (controller is not null) controller.OnBlurStackUpdatedEvent -= ChooseCamera;
    }

    private void ChooseCamera() =>
        canvas.Camera = !controller!.IsActive ? originCamera : controller.ShouldBlurEverything ? Camera.Main : controller.ExclusionCamera;
}
