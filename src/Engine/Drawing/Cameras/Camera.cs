using System.Numerics;

namespace Engine;

public enum CameraClear { Color, Depth, Nothing }

/// <summary>Sees the scene's renderers and the canvases that are set to it. Several draw one after another, by their order.</summary>
public class Camera : Component
{
    private float order;

    /// <summary>Lower ones draw first.</summary>
    [Serialized]
    public float Order
    {
        get => order;
        set
        {
            order = value;
            if (!IsActiveAndEnabled) return;
            RenderPipeline.Current.Remove(this);
            RenderPipeline.Current.Add(this);
        }
    }

    [Serialized] public CameraClear Clear { get; set; } = CameraClear.Depth;
    [Serialized] public Color Background { get; set; } = Color.FromBytes(0x2F, 0x14, 0x46);

    /// <summary>Degrees from the lower to the upper edge.</summary>
    [Serialized] public float FieldOfView { get; set; } = 60;

    [Serialized] public float Near { get; set; } = 0.3f;
    [Serialized] public float Far { get; set; } = 200;

    /// <summary>One bit for each layer.</summary>
    [Serialized] public int CullingMask { get; set; } = -1;

    /// <summary>False for cameras that only show canvases, sharp above all effects.</summary>
    [Serialized] public bool RunsFeatures { get; set; } = true;

    /// <summary>Null: the stage in the window.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>The active camera with the tag "MainCamera".</summary>
    public static Camera? Main
    {
        get
        {
            // PERF: asked for many times a frame. A foreach over the read-only list allocates.
            var cameras = RenderPipeline.Current.Cameras;
            for (var i = 0; i < cameras.Count; i++)
                if (cameras[i].Owner.Tag == "MainCamera") return cameras[i];
            return null;
        }
    }

    public float Aspect => Target is { } target ? (float)target.Width / target.Height : Screen.StageWidth / Screen.StageHeight;

    /// <summary>
    /// From the world to the camera's eye. This is the one place where the left-handed world (z forward) meets the graphics card,
    /// whose eye looks along -z.
    /// </summary>
    public Matrix4x4 ViewMatrix
    {
        get
        {
            var place = Matrix4x4.CreateFromQuaternion(Transform.Rotation) * Matrix4x4.CreateTranslation(Transform.Position);
            Matrix4x4.Invert(place, out var view);
            return view * Matrix4x4.CreateScale(1, 1, -1);
        }
    }

    public Matrix4x4 ProjectionMatrix =>
        ToCard(Matrix4x4.CreatePerspectiveFieldOfView(float.DegreesToRadians(Math.Clamp(FieldOfView, 1, 179)), Aspect, Near, Far));

    public Matrix4x4 ViewProjection => ViewMatrix * ProjectionMatrix;

    /// <summary>x and y from 0 (left, bottom) to 1; z is the distance along the view, negative behind the camera.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var clip = Vector4.Transform(new Vector4(point, 1), ViewProjection);
        var depth = -Vector3.Transform(point, ViewMatrix).Z;
        return clip.W == 0 ? new Vector3(0, 0, depth) : new Vector3(clip.X / clip.W / 2 + 0.5f, clip.Y / clip.W / 2 + 0.5f, depth);
    }

    /// <summary>Window pixels from the upper left corner, like the pointer.</summary>
    public Vector2 WorldToWindow(Vector3 point)
    {
        var (view, stage) = (WorldToViewport(point), Screen.StagePixels);
        return new Vector2(stage.X + view.X * stage.Width, Screen.Height - (stage.Y + view.Y * stage.Height));
    }

    /// <summary>Units of the stage from its middle: where a canvas shows something over the point.</summary>
    public Vector2 WorldToStage(Vector3 point) => Screen.ToStage(WorldToWindow(point));

    public Vector2 WindowToViewport(Vector2 windowPoint) =>
        Screen.ToStage(windowPoint) / new Vector2(Screen.StageWidth, Screen.StageHeight) + new Vector2(0.5f);

    /// <summary>From the near plane through a point of the window.</summary>
    public Ray WindowToRay(Vector2 windowPoint)
    {
        var view = WindowToViewport(windowPoint) * 2 - Vector2.One;
        Matrix4x4.Invert(ViewProjection, out var inverse);
        var (near, far) = (At(-1), At(1));
        return new Ray(near, Vector3.Normalize(far - near));

        Vector3 At(float depth)
        {
            var point = Vector4.Transform(new Vector4(view, depth, 1), inverse);
            return new Vector3(point.X, point.Y, point.Z) / point.W;
        }
    }

    /// <summary>False when the box is certainly out of sight.</summary>
    public bool Sees(in Bounds bounds) => new Frustum(ViewProjection).Touches(bounds);

    protected internal override void OnActivated() => RenderPipeline.Current.Add(this);

    protected internal override void OnDeactivated() => RenderPipeline.Current.Remove(this);

    /// <summary>The class library's depth runs from 0 to 1, the graphics card's from -1 to 1.</summary>
    private static Matrix4x4 ToCard(in Matrix4x4 projection) => projection * new Matrix4x4(
        1, 0, 0, 0,
        0, 1, 0, 0,
        0, 0, 2, 0,
        0, 0, -1, 1);
}
