/*
 * Turns a StadiumShape into scene objects under its owner and hands its colours to shaders.
 * Activation, or a new shape while active, runs Rebuild: it clears the old objects, lets each part
 * write into one StadiumBuilder, shows the resulting meshes, and sets what stays fixed for that
 * shape. OnLateFrame then sends what may change without a rebuild: cheer, score, horizon and the
 * camera's directions. The list of parts holds what has to be cleared.
 */
using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>Shows a stadium around the pitch and lights everything with its light.</summary>
public sealed class StadiumScenery : Component
{
    private static readonly int Right = ShaderProperty.Id("right"), Up = ShaderProperty.Id("up"), ToEye = ShaderProperty.Id("toEye");
    private static readonly int HazeId = ShaderProperty.Id("haze"), HazeRange = ShaderProperty.Id("hazeRange"), Sky = ShaderProperty.Id("sky"), Goals = ShaderProperty.Id("goals");

    /// <summary>
    /// Everything that Show has made since the last Clear; the meshes are owned here and disposed
    /// there.
    /// </summary>
    private readonly List<MeshRenderer> parts = [];
    private StadiumShape? shape;
    /// <summary>
    /// Kept here and sent each frame, so it outlasts a rebuild. Only the last digit of each side is
    /// held: 12 becomes 2.
    /// </summary>
    private Vector2 score;

    [Serialized] public PitchGround? Ground { get; set; }
    [Serialized] public Material? SolidMaterial { get; set; }
    [Serialized] public Material? CrowdMaterial { get; set; }
    [Serialized] public Material? GlowMaterial { get; set; }
    [Serialized] public Material? SkyMaterial { get; set; }
    [Serialized] public Material? ScoreMaterial { get; set; }

    /// <summary>What boots kick up: it has the colours of the ground.</summary>
    [Serialized] public ParticleKind? Blades { get; set; }

    /// <summary>What the crowd and the stands wear.</summary>
    [Serialized] public Color Home { get; set; } = Color.Parse("#F04E45");
    /// <summary>
    /// Like Home, it is read during Rebuild, so a new colour is seen only after the next one.
    /// </summary>
    [Serialized] public Color Away { get; set; } = Color.Parse("#3566E8");

    /// <summary>How many of the crowd are on their feet, 0 to 1.</summary>
    [Serialized] public float Cheer { get; set; } = 0.2f;

    /// <summary>How far down the picture the colours of the sky run, 0 to 1.</summary>
    [Serialized] public float Horizon { get; set; } = 0.22f;

    /// <summary>
    /// The same shape again does nothing. While inactive the shape is only stored, and OnActivated
    /// builds it later.
    /// </summary>
    [Serialized]
    public StadiumShape? Shape
    {
        get => shape;
        set
        {
            if (shape == value) return;
            shape = value;
            if (IsActiveAndEnabled) Rebuild();
        }
    }

    private static ShaderValues Globals => RenderPipeline.Current.Globals;

    /// <summary>On the board, where the stadium has one.</summary>
    public void SetScore(int home, int away) => score = new Vector2(home % 10, away % 10);

    protected override void OnActivated() => Rebuild();

    protected override void OnDeactivated() => Clear();

    protected override void OnLateFrame()
    {
        if (shape is null) return;
        Globals.Set(HazeId, new Vector4(shape.Haze.Color.ToLinear(), Cheer));
        ScoreMaterial?.Set(Goals, score);
        SkyMaterial?.Set(Sky, new Vector3(shape.Sky.Clouds, shape.Sky.Stars, Horizon));
        if (Camera.Main is { } camera) Face(camera.Transform);
    }

    /// <summary>People and shines are flat and look at the camera; people lean a little upright.</summary>
    private static void Face(Transform camera)
    {
        Globals.Set(Right, camera.Right);
        // The added 0.6 tips the board towards the vertical: for a camera that looks down at 45
        // degrees, it rises at about 62 degrees instead of 45.
        Globals.Set(Up, Vector3.Normalize(camera.Up + Vector3.UnitY * 0.6f));
        Globals.Set(ToEye, -camera.Forward);
    }

    private void Rebuild()
    {
        // Comes before the null check, so that taking the shape away also removes the old stadium.
        Clear();
        if (shape is null) return;
        var builder = new StadiumBuilder(Home, Away);
        // All parts must have run before anything is read from the builder: they fill its meshes
        // and may set Screen.
        foreach (var part in shape.Parts) part.Build(builder);
        // The builder begins another mesh when one has grown past its limit, so there may be
        // several stands.
        foreach (var mesh in builder.Build()) Show("Stands", mesh, SolidMaterial, order: 20);
        if (builder.Screen is { } screen) AddScreen(screen);
        // Its shader fills the picture, wherever the plate lies; so big, it is always in sight.
        Show("Sky", PitchMeshes.Plate(new Vector2(-0.5f), new Vector2(0.5f)), SkyMaterial, order: 100).Transform.LocalScale = new Vector3(1000);
        // Without spectators the mesh is null; the object is still made, and Clear copes with
        // that.
        Show("Crowd", builder.BuildCrowd(), CrowdMaterial, order: -20);
        Show("Lamps", builder.BuildGlow(), GlowMaterial, order: 50);
        CrowdMaterial?.Set("people", PaintedTextures.People);
        if (Ground is not null) Ground.Stadium = shape;
        // Each grass colour comes twice, as it is and a quarter of the way to white: two colours
        // give four.
        if (Blades is not null) Blades.Colors = [.. shape.Grass, .. shape.Grass.Select(static color => Color.Lerp(color, Color.White, 0.25f))];
        SetLight(shape);
    }

    private void AddScreen(Matrix4x4 place)
    {
        ScoreMaterial?.Set("digits", PaintedTextures.Digits);
        ScoreMaterial?.Set("home", Plain(Home));
        ScoreMaterial?.Set("away", Plain(Away));
        // The plate measures 1 by 1, so the scale taken from the matrix is the size of the board.
        var board = Show("Score", PitchMeshes.Plate(new Vector2(-0.5f), new Vector2(0.5f)), ScoreMaterial, order: 21);
        Matrix4x4.Decompose(place, out var scale, out var turn, out var position);
        (board.Transform.LocalPosition, board.Transform.LocalRotation, board.Transform.LocalScale) = (position, turn, scale);
    }

    private SceneObject Show(string name, Mesh? mesh, Material? material, int order)
    {
        var thing = new SceneObject(name) { Layer = Owner.Layer };
        thing.SetParent(Owner, keepWorldPlacement: false);
        // The material is shared, not given per object, so values set on the properties above
        // reach what is shown here.
        var renderer = thing.AddComponent<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial, renderer.SortingOrder) = (mesh, material, order);
        parts.Add(renderer);
        return thing;
    }

    private void Clear()
    {
        foreach (var part in parts)
        {
            // Each Rebuild makes new meshes, so the old ones are released here along with their
            // objects.
            part.Mesh?.Dispose();
            part.Owner.Destroy();
        }
        parts.Clear();
    }

    private void SetLight(StadiumShape stadium)
    {
        var (light, sky) = (stadium.Light, stadium.Sky);
        // The direction must not be zero, as normalizing it would give NaN.
        Globals.Set("sunDir", Vector3.Normalize(light.Direction));
        Globals.Set("sunCol", light.Sun.Linear);
        Globals.Set("skyCol", light.Sky.Linear);
        Globals.Set("groundCol", light.Ground.Linear);
        Globals.Set("rimCol", light.Rim.Linear);
        Globals.Set(HazeRange, new Vector2(stadium.Haze.From, stadium.Haze.To));
        SkyMaterial?.Set("skyTop", Plain(sky.Top));
        SkyMaterial?.Set("skyLow", Plain(sky.Low));
        SkyMaterial?.Set("cloudCol", Plain(sky.Cloud));
        // Any stars at all make it night, which gives lamps the stronger shine: a factor of 0.75
        // instead of 0.27.
        var night = sky.Stars > 0;
        GlowMaterial?.Set("shine", new Vector4(new Vector3(1, 0.957f, 0.84f) * (night ? 0.75f : 0.27f), night ? 1.3f : 0.55f));
    }

    /// <summary>
    /// Drops alpha and does not convert to linear, unlike the light colours, which go through
    /// LightColor.Linear.
    /// </summary>
    private static Vector3 Plain(Color color) => new(color.R, color.G, color.B);
}
