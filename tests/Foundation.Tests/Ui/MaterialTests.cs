/*
 * Checks how animated values, time and vertex data reach materials, and how the blur and bloom
 * controllers come and go in the render pipeline. The material tests use one shared material and
 * look at whether it or a copy was changed. The effect tests compare the number of pipeline
 * features before and after, so each of them depends on what the pipeline held at its start.
 */
using System.Numerics;
using Engine;
using Foundation.Ui;

namespace Foundation.Tests.Ui;

public sealed class MaterialTests : IDisposable
{
    private static readonly int Amount = ShaderProperty.Id("_Amount"), Clock = ShaderProperty.Id("_Clock");

    private readonly GameLoop loop = new();
    private readonly Material shared = new(null!);

    public void Dispose() => loop.Dispose();

    [Fact]
    public void WhatIsAnimatedReachesACopyOfTheMaterialThatGoesAgain()
    {
        shared.Set(Amount, 1f);
        var image = new SceneObject("image").AddComponent<Image>();
        image.Material = shared;
        var cloner = image.Owner.AddComponent<MaterialCloner>();
        // The object stays inactive for the whole test, so the exposer on the parent also has to
        // take values from inactive children.
        var expose = new SceneObject("hidden", active: false).AddComponent<UIMaterialAnimationFloatExpose>().With("propertyName", "_Amount");
        expose.Owner.SetParent(image.Owner);
        image.Owner.AddComponent<UIMaterialAnimationExposer>();
        expose.PropertyValue = 0.25f;
        loop.Step();
        // The animated value is in the copy on the image, while the shared material, which other
        // images may use, still has 1.
        Assert.Equal((0.25f, 1f), (image.Material!.GetFloat(Amount), shared.GetFloat(Amount)));

        // Disabling the cloner hands the shared material back, and enabling it again makes the
        // image use a copy once more.
        cloner.Enabled = false;
        Assert.Same(shared, image.Material);
        cloner.Enabled = true;
        Assert.NotSame(shared, image.Material);
    }

    [Fact]
    public void AShadersTimeMovesOnAtItsOwnRate()
    {
        var image = new SceneObject("image").AddComponent<Image>();
        image.Material = shared;
        new SceneObject("clock").AddComponent<UIShaderFPSSetter>().With("targetImage", image).With("timePropertyName", "_Clock").With("targetFPS", 30);
        loop.Step(0.01);
        loop.Step(0.01);
        // After 0.02 seconds the shader's time still shows 0.01, because at 30 a second the next
        // change is due only about 0.033 later.
        Assert.Equal(0.01f, shared.GetFloat(Clock), 4);
    }

    [Fact]
    public void CornersKnowTheirPlaceInTheRectangle()
    {
        var image = new SceneObject("image").AddComponent<Image>();
        image.RectTransform.SizeDelta = new Vector2(200, 100);
        var drawer = image.Owner.AddComponent<QuadDrawerOnUV3>();
        var corner = new BatchVertex();
        // The rectangle reaches from -100 to 100 and from -50 to 50, so this corner is (100 + 100)
        // / 200 = 1 across and (-50 + 50) / 100 = 0 up.
        drawer.Modify(ref corner, new Vector3(100, -50, 0));
        Assert.Equal(new Vector2(1, 0), corner.Extra);
    }

    [Fact]
    public void TheOlderEffectsExistWhileTheyAreOn()
    {
        var blur = new SceneObject("blur").AddComponent<BlurController>();
        blur.Enabled = false;
        // Counted while the blur is disabled, so this is the number without its feature.
        // Activating adds exactly one.
        var features = RenderPipeline.Current.Features.Count;
        blur.Activate(blurAll: true, isInstant: true);
        Assert.Equal((true, true, features + 1), (blur.IsActive, blur.ShouldBlurEverything, RenderPipeline.Current.Features.Count));
        blur.Deactivate(isInstant: true);
        // A few steps pass before the check, as the component and its feature need not go within
        // the Deactivate call.
        for (var i = 0; i < 3; i++) loop.Step();
        Assert.Equal((false, features), (blur.Enabled, RenderPipeline.Current.Features.Count));

        var bloom = new SceneObject("bloom").AddComponent<BloomController>();
        // The bloom is enabled when it is added, so switching it off has to bring the count back
        // to the same number as before.
        bloom.SetActive(false, isInstant: true);
        for (var i = 0; i < 3; i++) loop.Step();
        Assert.Equal((false, features), (bloom.Enabled, RenderPipeline.Current.Features.Count));
    }

    [Fact]
    public void EffectsOfASceneNeverStandInForTheGamesOwn()
    {
        new SceneObject("blur").AddComponent<BlurController>();
        // Fails if the pipeline holds more than the one feature the controller has just added.
        var ofTheScene = Assert.Single(RenderPipeline.Current.Features);
        var ofTheGame = UniversalRendererManager.Instance.GetRendererFeature<BlurFeature>();
        Assert.NotNull(ofTheGame);
        Assert.NotSame(ofTheScene, ofTheGame);
        // A lookup for the game's feature must not find the one of the scene: they are different
        // objects, and activating one leaves the other off.
        Assert.Equal((true, false), (ofTheScene.IsActive, ofTheGame.IsActive));
    }
}
