/*
 * Draws one footballer from a shared mesh, his own copy of the figure material and the latest
 * pose. The animator's Posed event hands over the pose; Draw then fetches the mesh if a setter has
 * dropped it, turns the pose into joint matrices and passes on colours read from the kit
 * materials. Two marks save work: coloredAs holds the sum of the material versions last painted,
 * posedIn the frame in which the joints were last computed, and -1 in either asks for a renewal.
 * Until a first pose has come, neither body nor shadow is drawn.
 */
using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>
/// Draws a footballer as his animator poses him. Materials are given by place: 0 shoes, 1 sleeves, 2 shirt, 3 skin, 4 shorts, 5 socks;
/// together they make one mesh that is drawn at once. Where sleeves have none, they are like the shirt.
/// </summary>
public sealed class FootballerBody : Renderer
{
    /// <summary>
    /// Place 3 has no constant because nothing reads a colour from it: skin takes its colour from
    /// the look.
    /// </summary>
    internal const int ShoesPlace = 0, SleevesPlace = 1, ShirtPlace = 2, ShortsPlace = 4, SocksPlace = 5;

    private static readonly int Bones = ShaderProperty.Id("bones"), Slots = ShaderProperty.Id("slots"), View = ShaderProperty.Id("view"), FaceId = ShaderProperty.Id("face");
    private static readonly int Kit = ShaderProperty.Id("kit"), SecondKit = ShaderProperty.Id("kit2"), Trim = ShaderProperty.Id("trim");
    private static readonly int Number = ShaderProperty.Id("mark"), Brows = ShaderProperty.Id("brows"), Eyes = ShaderProperty.Id("eyes"), FlashId = ShaderProperty.Id("flash");
    private static readonly int Strands = ShaderProperty.Id("strands");
    /// <summary>
    /// These ids are read from the kit materials, while those above are written to the material
    /// that draws.
    /// </summary>
    private static readonly int BaseColor = ShaderProperty.Id("_BaseColor"), Gloss = ShaderProperty.Id("_Gloss");
    private static readonly int Pattern = ShaderProperty.Id("_Pattern"), SecondColor = ShaderProperty.Id("_SecondColor"), TrimColor = ShaderProperty.Id("_TrimColor");

    private readonly Material?[] materials = new Material?[6];
    /// <summary>
    /// Indexed by BodySlot, so the array grows with the enum. Gloss stops at 0.95 so that it can't
    /// spill into the next slot's number: shoes, slot 6, reach 6.95 at most.
    /// </summary>
    private readonly Vector4[] slots = new Vector4[Enum.GetValues<BodySlot>().Length];
    private JointMatrices? joints;
    private FootballerLook look = new();
    private Material? gloves, figure;
    private Mesh? mesh;
    private Pose? pose;
    private bool ownsMaterials;
    private BodyDetail detail = BodyDetail.Pitch;
    private int coloredAs = -1;
    private long posedIn = -1;

    [Serialized] public BodyShape Shape { get; set; } = null!;

    /// <summary>What the whole mesh is drawn with; it takes its colours from the materials.</summary>
    [Serialized] public Material? FigureMaterial { get; set; }

    [Serialized] public Material? ShadowMaterial { get; set; }

    [Serialized]
    public BodyDetail Detail
    {
        get => detail;
        set
        {
            // Compared before it is stored, so setting the same level again keeps the mesh.
            if (detail != value) mesh = null;
            detail = value;
        }
    }

    /// <summary>Covers the body with its colour, as far as that is opaque.</summary>
    public Color Flash { get; set; } = Color.Clear;

    /// <summary>
    /// Only assigning a look drops the mesh and asks for new colours; changing a field inside the
    /// current one does neither.
    /// </summary>
    public FootballerLook Look
    {
        get => look;
        set
        {
            (look, mesh) = (value, null);
            coloredAs = -1;
        }
    }

    /// <summary>Null: bare hands.</summary>
    public Material? GlovesMaterial
    {
        get => gloves;
        set
        {
            // The mesh depends only on whether there are gloves. Swapping one pair for another
            // keeps it and just repaints.
            if ((gloves is null) != (value is null)) mesh = null;
            gloves = value;
            coloredAs = -1;
        }
    }

    /// <summary>A copy of the list; other renderers may use the same materials.</summary>
    public Material?[] SharedMaterials
    {
        get => [.. materials];
        set
        {
            // Needs at least six entries, or AsSpan throws; further ones are ignored. The
            // materials themselves stay shared until OwnMaterials is asked for.
            value.AsSpan(0, materials.Length).CopyTo(materials);
            (ownsMaterials, coloredAs) = (false, -1);
        }
    }

    public override IEnumerable<Material> OwnMaterials
    {
        get
        {
            // Copies are made at the first request, so changing a colour through this list leaves
            // other users of the shared materials alone. Empty places are left out of the result,
            // so its positions are not the places.
            if (!ownsMaterials)
            {
                for (var i = 0; i < materials.Length; i++) materials[i] = materials[i]?.Copy();
                gloves = gloves?.Copy();
                ownsMaterials = true;
            }
            return materials.Append(gloves).OfType<Material>();
        }
    }

    public override bool IsTransparent => false;

    /// <summary>Wide enough for a keeper's dive.</summary>
    public override Bounds? Bounds => new Bounds(new Vector3(-2, 0, -1.5f), new Vector3(2, 2.6f, 1.5f)).Transformed(Transform.WorldMatrix);

    /// <summary>False while the shirt's colour is clear: a silhouette stands in for the body.</summary>
    public bool IsOpaque => materials[ShirtPlace] is not { } shirt || shirt.GetColor(BaseColor).A > 0;

    internal JointMatrices Joints
    {
        get
        {
            joints ??= new JointMatrices(Shape.Skeleton);
            // Computed once a frame, however often body and shadow ask. It is repeated in each new
            // frame even without a new pose, as the body may have moved in the world.
            if (posedIn != Time.Frame && pose is not null) joints.Take(pose, Transform.WorldMatrix);
            posedIn = Time.Frame;
            return joints;
        }
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        // Without an animator above it no pose arrives, and nothing is drawn.
        if (Owner.GetComponentInParent<Animator>() is { } animator) animator.Posed += TakePose;
    }

    protected override void OnDeactivated()
    {
        if (Owner.GetComponentInParent<Animator>() is { } animator) animator.Posed -= TakePose;
        base.OnDeactivated();
    }

    public override void Draw(RenderContext context, Material? replacement = null)
    {
        // Silhouettes are for those who are not seen themselves.
        if (pose is null || FigureMaterial is null || IsOpaque == replacement is not null) return;
        // His own copy, since bones and colours differ from one footballer to the next.
        figure ??= OwnFigure(FigureMaterial);
        mesh ??= BodyMeshes.Get(Shape, look, gloves is not null, Detail);
        var used = replacement ?? figure;
        // A replacement needs the bones as well, but it keeps its own colours. The joints already
        // lead into the world, hence the identity matrix below.
        used.Set(Bones, Joints.Rows);
        if (replacement is null) Dress(context.Camera.Transform.Position);
        context.DrawMesh(mesh, Matrix4x4.Identity, used, Detail >= BodyDetail.Pitch ? 1 : 0);
    }

    public override void DrawShadow(RenderContext context)
    {
        // IsOpaque isn't asked here, so a footballer with a clear shirt still casts his shadow.
        if (pose is null || ShadowMaterial is null) return;
        ShadowMaterial.Set(Bones, Joints.Rows);
        context.DrawMesh(BodyMeshes.GetShadow(Shape.Skeleton), Matrix4x4.Identity, ShadowMaterial);
    }

    private static Material OwnFigure(Material shared)
    {
        var own = shared.Copy();
        own.Set("digits", PaintedTextures.Digits);
        return own;
    }

    private void TakePose(Pose posed)
    {
        pose = posed;
        // Makes Joints take this pose even if it has already computed the matrices in this frame.
        posedIn = -1;
    }

    private void Dress(Vector3 eye)
    {
        // Any change to a material raises the sum and so leads to a repaint; missing materials
        // count as 0.
        var version = gloves?.Version ?? 0;
        foreach (var material in materials) version += material?.Version ?? 0;
        if (version != coloredAs) Repaint();
        coloredAs = version;
        var face = pose!.Face;
        // The lower limit keeps the division finite: 1 gives 20, and everything up to 0.17 gives
        // about 118.
        figure!.Set(FaceId, face with { X = 1 / (0.05f * MathF.Max(face.X, 0.17f)) });
        figure.Set(View, Vector3.Normalize(eye - Joints.Chest));
        figure.Set(FlashId, Linear(Flash, Flash.A));
    }

    private void Repaint()
    {
        var shirt = materials[ShirtPlace];
        SetSlot(BodySlot.Skin, look.Skin, 0.22f);
        SetSlot(BodySlot.Face, look.Skin, 0.22f);
        SetSlot(BodySlot.Hair, look.HairColor, 0.3f);
        SetSlot(BodySlot.Stubble, Color.Lerp(look.Skin, look.HairColor, 0.42f), 0.15f);
        SetSlot(BodySlot.Worn, look.WornColor, 0.3f);
        SetSlot(BodySlot.Shirt, shirt);
        // Sleeves without a material take the shirt's colour and gloss; with neither they are
        // white.
        SetSlot(BodySlot.Sleeves, materials[SleevesPlace] ?? shirt);
        SetSlot(BodySlot.Shorts, materials[ShortsPlace]);
        SetSlot(BodySlot.Socks, materials[SocksPlace]);
        SetSlot(BodySlot.Shoes, materials[ShoesPlace]);
        SetSlot(BodySlot.Gloves, gloves);
        var trim = shirt?.GetColor(TrimColor) ?? Color.White;
        SetSlot(BodySlot.Trim, trim, 0.08f);
        figure!.Set(Slots, slots);
        figure.Set(Trim, trim.ToLinear());
        figure.Set(SecondKit, (shirt?.GetColor(SecondColor) ?? Color.White).ToLinear());
        var hair = look.HairColor.ToLinear();
        // On black hair they shine.
        figure.Set(Strands, hair.X + hair.Y + hair.Z < 0.09f ? 1.4f : -0.38f);
        figure.Set(Brows, new Vector4(hair * 0.7f, look.Frown));
        figure.Set(Eyes, new Vector4(look.EyeColor.ToLinear(), look.HasLashes ? 0.016f : -1));

        var pattern = shirt?.GetVector(Pattern) ?? default;
        // A fourth value of -1 stands for a shirt without a pattern.
        figure.Set(Kit, pattern == default ? new Vector4(0, 0, 0, -1) : pattern);
        var (tens, ones) = (look.Number / 10, look.Number % 10);
        // Measured on the shirt's own vector: without a pattern its length is 0, and the limit of
        // 0.01 makes this 160.
        var sharpness = 1.6f / MathF.Max(0.01f, new Vector2(pattern.X, pattern.Y).Length());
        // The third value tells whether there are two digits: 23 gives (2, 3, 1), 7 gives (7, 7,
        // 0).
        figure.Set(Number, tens > 0 ? new Vector4(tens, ones, 1, sharpness) : new Vector4(ones, ones, 0, sharpness));
    }

    private void SetSlot(BodySlot slot, Material? material) => SetSlot(slot, material?.GetColor(BaseColor) ?? Color.White, material?.GetFloat(Gloss) ?? 0.05f);

    /// <summary>The whole part of the last number tells the shader its slot, the rest its gloss.</summary>
    private void SetSlot(BodySlot slot, Color color, float gloss) => slots[(int)slot] = Linear(color, (int)slot + Math.Clamp(gloss, 0, 0.95f));

    /// <summary>
    /// The colour's alpha is dropped and the last number takes its place; Flash therefore passes
    /// its alpha in again.
    /// </summary>
    private static Vector4 Linear(Color color, float last) => new(color.ToLinear(), last);
}
