namespace Engine;

/// <summary>Takes the camera beside it to the virtual camera that was switched on last. While all are off, the camera stays where it is.</summary>
[Requires(typeof(Camera))]
public sealed class CameraBlender : Component
{
    private VirtualCamera? shown;
    private CameraView left;
    private float? nextSeconds;
    private float seconds, age;

    /// <summary>How long the way from one virtual camera to the next takes; the first one of a scene is there at once.</summary>
    [Serialized] public float Seconds { get; set; } = 0.8f;

    [Serialized] public Ease Ease { get; set; } = Ease.InOutCubic;

    /// <summary>The virtual camera that the scene is seen from, or that the camera is on its way to.</summary>
    public VirtualCamera? Live { get; private set; }

    public bool IsBlending => age < seconds;

    /// <summary>Looks through this virtual camera whatever else is switched on, until <see cref="EndShow"/>.</summary>
    /// <param name="blend">Seconds; 0 for a cut.</param>
    public void Show(VirtualCamera camera, float blend) => (shown, nextSeconds) = (camera, blend);

    /// <summary>The next virtual camera is there at once, or this one with whomever it looks at next.</summary>
    public void CutToNext() => nextSeconds = 0;

    /// <summary>Does nothing when another one is shown by now.</summary>
    public void EndShow(VirtualCamera camera, float blend)
    {
        if (shown == camera) (shown, nextSeconds) = (null, blend);
    }

    protected internal override void OnLateFrame()
    {
        // A scene that has gone must not stay in memory.
        if (!shown.Exists()) shown = null;
        if (!Live.Exists()) Live = null;
        if ((shown ?? RenderPipeline.Current.VirtualCameras.LastOrDefault()) is not { } wanted) return;
        var camera = GetComponent<Camera>()!;
        var isNew = wanted != Live || nextSeconds is 0;
        if (isNew) Leave(camera, wanted);

        wanted.Place(atOnce: isNew);
        age += Time.Delta;
        var view = IsBlending ? CameraView.Lerp(left, wanted.View, Ease.Apply(age / seconds)) : wanted.View;
        view.ApplyTo(camera);
        Tell(wanted);
    }

    private void Leave(Camera camera, VirtualCamera next)
    {
        (left, age, seconds) = (CameraView.Of(camera), 0, Live is null ? 0 : nextSeconds ?? Seconds);
        (Live, nextSeconds) = (next, null);
    }

    private static void Tell(VirtualCamera camera)
    {
        var components = camera.Owner.ComponentList;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is IVirtualCameraExtension extension && components[i].IsActiveAndEnabled) extension.OnCameraPlaced(camera);
    }
}
