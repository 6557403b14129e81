using System.Numerics;

namespace Engine;

public enum CanvasSpace
{
    /// <summary>Fills the view of its camera: 1080 x 1920 units, the middle at the origin.</summary>
    Screen,

    /// <summary>A sign in the 3D world: it lies where its transform puts it.</summary>
    World,
}

/// <summary>
/// Draws the graphics below its object, in tree order. Of two canvases the one with the higher layer, then the higher order lies in front.
/// A canvas below another one belongs to it: with an order of its own it lies in front of what the upper one draws.
/// </summary>
[Requires(typeof(RectTransform))]
public sealed class Canvas : Component, ITreeWatcher, ICanvasSurface
{
    private const float PaintingStep = 1.4f;

    /// <summary>Pixels for a unit. Letters of a sign right before the camera would outgrow every texture.</summary>
    private const float FinestPainting = 8;

    private int sortingLayer;
    private int sortingOrder;
    private readonly CanvasContents contents;

    public Canvas() => contents = new CanvasContents(this);

    [Serialized] public CanvasSpace Space { get; set; }

    /// <summary>Null: above what all cameras show.</summary>
    [Serialized] public Camera? Camera { get; set; }

    /// <summary>For signs in the world: bodies before them hide them, as with the print on a card that turns.</summary>
    [Serialized] public bool HidesBehindBodies { get; set; }

    /// <summary>How far before its camera the canvas lies. It is drawn over the scene at any distance.</summary>
    [Serialized] public float PlaneDistance { get; set; } = 100;

    /// <summary>One of <see cref="SortingLayers"/>.</summary>
    [Serialized]
    public string SortingLayer
    {
        get => SortingLayers.NameOf(sortingLayer);
        set => Sort(ref sortingLayer, SortingLayers.IndexOf(value));
    }

    [Serialized]
    public int SortingOrder
    {
        get => sortingOrder;
        set => Sort(ref sortingOrder, value);
    }

    /// <summary>The canvas in pixels of the stage.</summary>
    public Rect PixelRect => new(0, 0, Screen.StagePixels.Width, Screen.StagePixels.Height);

    public Vector2 Size => RectTransform.Size;

    /// <summary>Counts up with every activation: of two equal canvases the newer one lies in front.</summary>
    internal int Arrival { get; set; }

    Camera? ICanvasSurface.Camera => Viewer;

    /// <summary>With the same order, signs in the world lie behind the screen's canvases.</summary>
    int ICanvasSurface.SortingOrder => 2 * (sortingLayer * 0x10000 + sortingOrder) + (Space == CanvasSpace.World ? 0 : 1);

    float ICanvasSurface.Distance =>
        Space == CanvasSpace.World && Viewer is { } camera ? Vector3.Distance(camera.Transform.Position, Transform.Position) : 0;

    /// <summary>Signs in the world are seen by the main camera, unless another one is given.</summary>
    private Camera? Viewer => Space == CanvasSpace.World ? Camera ?? Camera.Main : Camera;

    /// <summary>What to draw, back to front.</summary>
    internal List<CanvasItem> Items => contents.Items;

    /// <summary>The canvas that this one belongs to; itself for the uppermost.</summary>
    internal Canvas Root => Space == CanvasSpace.World ? this : Owner.Parent?.GetComponentInParent<Canvas>()?.Root ?? this;

    /// <summary>The world point on this canvas under a place in the window.</summary>
    public Vector3 FromPointer(Vector2 pointer)
    {
        if (Space == CanvasSpace.Screen) return new Vector3(Screen.ToStage(pointer), 0);
        if (Viewer is not { } camera) return new Vector3(float.NaN);
        var ray = camera.WindowToRay(pointer);
        var slope = Vector3.Dot(ray.Direction, Transform.Forward);
        return slope == 0 ? new Vector3(float.NaN) : ray.At(Vector3.Dot(Transform.Position - ray.Origin, Transform.Forward) / slope);
    }

    void ITreeWatcher.TreeChanged() => contents.IsStale = true;

    protected internal override void OnCreated()
    {
        if (Space == CanvasSpace.Screen && Root == this) FillStage();
    }

    protected internal override void OnActivated()
    {
        Owner.NotifyWatchers();
        if (Root != this) return;
        Owner.Watcher = this;
        contents.IsStale = true;
        GameLoop.Current.UI.Add(this);
        RenderPipeline.Current.Add(this);
    }

    protected internal override void OnDeactivated()
    {
        Owner.NotifyWatchers();
        GameLoop.Current.UI.Remove(this);
        RenderPipeline.Current.Remove(this);
    }

    void ICanvasSurface.Draw(Batcher batcher)
    {
        if (Space == CanvasSpace.Screen)
        {
            DrawItems(batcher);
            return;
        }
        if (Viewer is not { } camera) return;
        batcher.End();
        batcher.Begin(Transform.WorldMatrix * camera.ViewProjection, PixelsPerUnitSeenBy(camera), HidesBehindBodies);
        DrawItems(batcher);
        batcher.End();
        batcher.Begin(Matrix4x4.CreateScale(2 / Screen.StageWidth, 2 / Screen.StageHeight, 0), Screen.PixelsPerUnit);
    }

    private void DrawItems(Batcher batcher)
    {
        var drawn = Items;
        // PERF: neighbours mostly share their group and their clip area, which ask all those above them.
        var (lastGroup, alpha, openClip) = ((CanvasGroup?)null, 1f, (ClipArea?)null);
        var isScreen = Space == CanvasSpace.Screen;
        for (var i = 0; i < drawn.Count; i++)
        {
            var (graphic, group, clip, ground) = drawn[i];
            if (group != lastGroup) (lastGroup, alpha) = (group, group is null ? 1 : isScreen && group.IsOffStage ? 0 : group.TotalAlpha);
            if (alpha <= 0) continue;
            var color = graphic.Color * graphic.Tint;
            color = color.WithAlpha(color.A * alpha);
            if (color.A <= 0) continue;
            if (ground is { IsAwaited: true })
            {
                // Nothing floats without the panel that it lies on.
                if (graphic is Image image) image.Await(batcher);
                continue;
            }
            if (clip != openClip)
            {
                openClip?.Pop(batcher);
                clip?.Push(batcher, this);
                openClip = clip;
            }
            batcher.Material = graphic.Material;
            batcher.Greyed = graphic.Greyed;
            Draw(batcher, graphic, drawn[i].Place, color);
        }
        openClip?.Pop(batcher);
        batcher.Material = null;
        batcher.Greyed = 0;
    }

    /// <summary>One that fails is switched off: the others stay in sight, and the log doesn't fill frame by frame.</summary>
    private void Draw(Batcher batcher, Graphic graphic, RectTransform place, Color color)
    {
        try
        {
            if (graphic.Modifier is null) graphic.Draw(batcher, PlaceOf(place), color);
            else DrawModified(batcher, graphic, color);
        }
        catch (Exception e)
        {
            graphic.Enabled = false;
            Log.Exception(e, $"drawing {graphic.GetType().Name} \"{graphic.Owner.Path}\", which is switched off now");
        }
    }

    /// <summary>From a rectangle's units to those of the canvas.</summary>
    internal Matrix4x4 PlaceOf(RectTransform rect)
    {
        if (Space == CanvasSpace.Screen) return rect.WorldMatrix;
        Matrix4x4.Invert(Transform.WorldMatrix, out var toCanvas);
        return rect.WorldMatrix * toCanvas;
    }

    private float PixelsPerUnitSeenBy(Camera camera)
    {
        var distance = Vector3.Distance(camera.Transform.Position, Transform.Position);
        var height = 2 * distance * MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
        var exact = Screen.StagePixels.Height / MathF.Max(0.01f, height) * Transform.WorldScale.Y;
        // In steps: a sign that moves would be painted anew for every frame.
        return exact > 0 ? MathF.Min(FinestPainting, MathF.Pow(PaintingStep, MathF.Ceiling(MathF.Log(exact, PaintingStep)))) : 0;
    }

    private void DrawModified(Batcher batcher, Graphic graphic, Color color)
    {
        var (place, before) = (PlaceOf(graphic.RectTransform), batcher.QuadCount);
        graphic.Draw(batcher, place, color);
        if (graphic.Modifier is not Component { IsActiveAndEnabled: true }) return;
        Matrix4x4.Invert(place, out var toLocal);
        foreach (ref var corner in batcher.Since(before)) graphic.Modifier.Modify(ref corner, Vector3.Transform(corner.Position, toLocal));
    }

    private void FillStage()
    {
        (RectTransform.AnchorMin, RectTransform.AnchorMax, RectTransform.Pivot) = (new Vector2(0.5f), new Vector2(0.5f), new Vector2(0.5f));
        RectTransform.SizeDelta = new Vector2(Screen.StageWidth, Screen.StageHeight);
        RectTransform.AnchoredPosition = Vector2.Zero;
    }

    private void Sort(ref int field, int value)
    {
        if (field == value) return;
        field = value;
        if (!IsActiveAndEnabled) return;
        Owner.NotifyWatchers();
        GameLoop.Current.UI.SortCanvases();
    }
}
