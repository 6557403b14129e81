/*
 * Checks how blur requests are counted, faded and passed on to canvases and popups. The
 * constructor makes a BlurManager and three cameras, and the tests then call Activate and
 * Deactivate or let popups enter and leave. Step moves the fade on in fixed slices, while the
 * intensity is read from the BlurFeature of the renderer manager. Two small tests at the end check
 * the arithmetic of the blur and bloom passes.
 */
using Engine;
using Foundation.Ui;

namespace Foundation.Tests.Ui;

public sealed class BlurTests : IDisposable
{
    /// <summary>
    /// Field initializers run from top to bottom, so the loop exists before the feature is looked
    /// up.
    /// </summary>
    private readonly GameLoop loop = new();
    private readonly BlurFeature feature = UniversalRendererManager.Instance.GetRendererFeature<BlurFeature>()!;
    private readonly BlurManager manager;
    private readonly Camera main, exclusion, own;

    public BlurTests()
    {
        manager = new SceneObject("blur").AddComponent<BlurManager>();
        // A whole fade takes two steps of 0.05 seconds. Tests that run four leave some room.
        manager.TransitionDuration = 0.1f;
        (main, exclusion, own) = (NewCamera("MainCamera"), NewCamera(""), NewCamera(""));
        manager.ExclusionCamera = exclusion;
    }

    public void Dispose() => loop.Dispose();

    [Fact]
    public void OnlyTheFirstAndTheLastRequestFade()
    {
        manager.Activate(blurAll: false);
        // The feature is on from the first request, but its intensity starts at 0 and has to be
        // faded up.
        Assert.Equal((true, 0f), (feature.IsActive, feature.BlurSettings.Intensity));
        Step(0.05f, 4);
        Assert.Equal(1, feature.BlurSettings.Intensity);

        manager.Activate(blurAll: true);
        // One of two requests is still open, so nothing fades and the intensity stays at 1.
        manager.Deactivate();
        Assert.Equal(1, feature.BlurSettings.Intensity);

        manager.Deactivate();
        Step(0.05f, 1);
        // One step of 0.05 is half of the 0.1 second fade. The feature has to stay active until
        // the intensity reaches 0, or the blur would vanish abruptly.
        Assert.Equal(0.5f, feature.BlurSettings.Intensity, 3);
        Assert.True(feature.IsActive);
        Step(0.05f, 3);
        Assert.Equal((false, 0f), (feature.IsActive, feature.BlurSettings.Intensity));
        // One Deactivate more than there were requests. It only has to pass without an exception.
        manager.Deactivate();
    }

    [Fact]
    public void CanvasesFollowTheNewestRequest()
    {
        var canvas = new SceneObject("canvas").AddComponent<Canvas>();
        canvas.Camera = own;
        canvas.Owner.AddComponent<CanvasBlurController>();
        loop.Step();
        Assert.Equal(own, canvas.Camera);

        manager.Activate(blurAll: false);
        // A request that spares some canvases moves this one to the exclusion camera, and one that
        // blurs all moves it to the main camera.
        Assert.Equal(exclusion, canvas.Camera);
        manager.Activate(blurAll: true);
        Assert.Equal(main, canvas.Camera);
        manager.Deactivate();
        Assert.Equal(exclusion, canvas.Camera);
        manager.Activate(blurAll: true);
        manager.Deactivate();
        manager.Deactivate();
        // No request is left, but the blur is still fading out. The canvas gets its own camera
        // back only when the fade is over.
        Assert.Equal(exclusion, canvas.Camera);
        Step(0.05f, 4);
        Assert.Equal(own, canvas.Camera);
    }

    /// <summary>In whatever order they come and go: a lost connection is told over a popup that opens a moment later.</summary>
    [Fact]
    public void OnlyTheForemostPopupIsSharp()
    {
        var (lower, upper, highest) = (NewPopup(200), NewPopup(201), NewPopup(400));
        // Highest enters before upper, so the latest arrival is not the foremost, and the sorting
        // order has to decide.
        lower.OnUIEnter();
        highest.OnUIEnter();
        upper.OnUIEnter();
        // A popup is sharp when its canvas has no camera. The others are drawn by the main camera,
        // which is blurred.
        Assert.Equal((main, main, null), (CameraOf(lower), CameraOf(upper), CameraOf(highest)));
        lower.OnUIExit(false);
        highest.OnUIExit(true);
        Assert.Null(CameraOf(upper));

        // The one that was blurred when it left comes again.
        upper.OnUIExit(true);
        lower.OnUIEnter();
        // Lower left while it was on the main camera. Now that it is alone it has to lose that
        // camera again.
        Assert.Null(CameraOf(lower));
    }

    /// <summary>
    /// 540.5 becomes 540 and 541.5 becomes 542: a half goes to the even neighbour, not always up.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1081, 540)]
    [InlineData(0.5f, 1083, 542)]
    public void HalvesAreRoundedToTheEvenNumber(float scaling, int length, int expected) => Assert.Equal(expected, BlurPass.StartingLength(scaling, length));

    /// <summary>
    /// The expected parts are the threshold 1, then 0.5 - 1, 2 * 0.5, and 0.25 over 0.5 plus a
    /// small amount.
    /// </summary>
    [Fact]
    public void TheGlowSetsInBelowItsThreshold() => Assert.Equal(new System.Numerics.Vector4(1, -0.5f, 1, 0.25f / 0.50001f), BloomPass.Filter(1, 0.5f));

    private static Popup NewPopup(int order)
    {
        var popup = new SceneObject("popup");
        popup.AddComponent<Canvas>().SortingOrder = order;
        popup.AddComponent<CanvasGroup>();
        return popup.AddComponent<Popup>();
    }

    private static Camera? CameraOf(Popup popup) => popup.GetComponent<Canvas>()!.Camera;

    private static Camera NewCamera(string tag) => new SceneObject("camera") { Tag = tag }.AddComponent<Camera>();

    private void Step(float seconds, int times)
    {
        for (var i = 0; i < times; i++) loop.Step(seconds);
    }

    /// <summary>
    /// Overrides nothing but the extent, so entering and leaving run the code of the base class.
    /// </summary>
    private sealed class Popup : UIFoundationComponent
    {
        protected override BlurExtent BlurBehind => BlurExtent.Everything;
    }
}
