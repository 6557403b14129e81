using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>
/// The grass with its lines and with the shadows of all that stands on it. The turf is painted once for each stadium; the shadows are
/// collected each frame in a small picture seen from above.
/// </summary>
public sealed class PitchGround : Renderer
{
    private static readonly int Ground = ShaderProperty.Id("ground"), Area = ShaderProperty.Id("area"), Shadows = ShaderProperty.Id("shadows"), Turf = ShaderProperty.Id("turf");

    /// <summary>Half the size of the ground that shadows fall on.</summary>
    private static readonly Vector2 ShadowHalf = new(6.6f, 8.6f);

    /// <summary>The edges of the ground. The camera sees more in front of the pitch than behind it.</summary>
    private const float HalfWidth = 6.55f, Near = -13, Far = 8.35f;

    private const int TurfWidth = 1716, TurfHeight = 2782;

    /// <summary>A stage up to this width shows no more than every second pixel of the turf.</summary>
    private const int SmallStage = 540;

    private RenderTarget? turf, shadows;
    private Mesh? ground, plate;
    private StadiumShape? stadium;
    private bool isPainted;

    [Serialized] public Material? Material { get; set; }

    [Serialized] public Material? TurfMaterial { get; set; }

    public StadiumShape? Stadium
    {
        get => stadium;
        set => (stadium, isPainted) = (value, false);
    }

    public override bool IsTransparent => false;

    private static int TurfStep => Screen.StagePixels.Width > SmallStage ? 1 : 2;

    public override void Draw(RenderContext context, Material? replacement = null)
    {
        if (replacement is not null || stadium is null || Material is null || TurfMaterial is null) return;
        if (!isPainted || turf?.Width != TurfWidth / TurfStep) PaintTurf(context, stadium, TurfMaterial);
        CollectShadows(context);
        ground ??= PitchMeshes.Plate(new Vector2(-HalfWidth, Near), new Vector2(HalfWidth, Far));
        context.DrawMesh(ground, Matrix4x4.Identity, Material);
    }

    protected override void OnDestroyed()
    {
        turf?.Dispose();
        shadows?.Dispose();
        ground?.Dispose();
        plate?.Dispose();
    }

    private void PaintTurf(RenderContext context, StadiumShape shape, Material paint)
    {
        isPainted = true;
        turf?.Dispose();
        turf = new RenderTarget(TurfWidth / TurfStep, TurfHeight / TurfStep, withDepth: false);
        plate ??= PitchMeshes.Plate(new Vector2(-0.5f), new Vector2(0.5f));
        var (a, b) = (shape.Grass[0].ToLinear(), shape.Grass[^1].ToLinear());
        var (sun, sky) = (shape.Light.Sun.Linear, shape.Light.Sky.Linear);
        // It reaches a little over the mesh, so that no seam shows.
        var area = new Vector4(-ShadowHalf.X, Near - 0.05f, 2 * ShadowHalf.X, Far - Near + 0.1f);
        paint.Set("grassA", Show(a * (sun + sky)));
        paint.Set("grassB", Show(b * (sun + sky)));
        paint.Set("stones", shape.Stones);
        paint.Set("grain", PaintedTextures.Grain);
        paint.Set(Area, area);
        context.BeginTarget(turf, Color.Black);
        context.DrawMesh(plate, Matrix4x4.Identity, paint);
        context.EndTarget();
        turf.MakeMipmaps();

        Material!.Set(Turf, turf.Texture);
        Material.Set(Area, area);
        Material.Set("shade", Vector3.One - Show(a * (sun * 0.42f + sky)) / Show(a * (sun + sky)));
        RenderPipeline.Current.Globals.Set(Ground, new Vector4(ShadowHalf, 0, 0));
    }

    private void CollectShadows(RenderContext context)
    {
        shadows ??= new RenderTarget(304, 396, withDepth: false);
        context.BeginTarget(shadows, Color.Black);
        context.DrawShadows();
        context.EndTarget();
        Material!.Set(Shadows, shadows.Texture);
    }

    /// <summary>The curve by which the shaders show light.</summary>
    private static Vector3 Show(Vector3 light)
    {
        static float Part(float x)
        {
            x = MathF.Sqrt(MathF.Min(x, 0.435f + 0.33f * x));
            return x * (1.12f - 0.12f * x);
        }
        return new Vector3(Part(light.X), Part(light.Y), Part(light.Z));
    }
}
