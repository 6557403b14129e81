using Engine;
using Foundation.Core;

namespace Foundation.Ui;

/// <summary>Moves its canvas between the cameras as the blur asks: below it, sharp above it, or back to its own.</summary>
[Requires(typeof(Canvas))]
public abstract class BlurredCanvas<TBlur> : Component where TBlur : BlurRequests<TBlur>
{
    private Canvas canvas = null!;
    private Camera? originCamera;
    private TBlur? blur;

    protected override void OnCreated() => canvas = GetComponent<Canvas>()!;

    protected override void OnStarted()
    {
        originCamera = canvas.Camera;
        blur = SingletonBehaviour<TBlur>.Instance;
        if (blur is null) return;
        ChooseCamera();
        blur.OnBlurStackUpdatedEvent += Refresh;
    }

    protected override void OnDestroyed() => blur?.OnBlurStackUpdatedEvent -= Refresh;

    protected virtual void Refresh() => ChooseCamera();

    private void ChooseCamera()
    {
        // What was blurred gets sharp with the fade, not before it.
        if (blur!.IsEnding) return;
        canvas.Camera = !blur.IsActive ? originCamera : blur.ShouldBlurEverything ? Camera.Main : blur.ExclusionCamera;
    }
}
