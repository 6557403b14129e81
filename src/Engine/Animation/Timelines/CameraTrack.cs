namespace Engine;

/// <summary>Shows the scene from one virtual camera after another. It is bound to the object of the <see cref="CameraBlender"/>; after its shots the camera goes back.</summary>
public sealed class CameraTrack : TimelineTrack
{
    public List<CameraShot> Shots = [];

    internal override void AddTo(Sequence sequence, SceneObject bound, TimelinePlayer player)
    {
        if (bound.GetComponent<CameraBlender>() is not { } blender)
        {
            Log.Error($"\"{bound.Path}\" has no {nameof(CameraBlender)} for the track \"{Name}\".");
            return;
        }
        foreach (var shot in Shots)
        {
            if (player.Bound(shot.Camera)?.GetComponent<VirtualCamera>() is { } camera)
                sequence.Insert(shot.At, new Tween(shot.Seconds, () => blender.Show(camera, shot.Blend), null).OnKill(() => blender.EndShow(camera, shot.Blend)));
            else
                Log.Error($"No virtual camera is bound to the name \"{shot.Camera}\" on \"{player.Name}\".");
        }
    }
}

[Serialized]
public sealed class CameraShot
{
    public float At;
    public float Seconds;

    /// <summary>The name by which the timeline's player knows the object of the virtual camera.</summary>
    public string Camera = "";

    /// <summary>Seconds of the way there, and of the way back; 0 for a cut.</summary>
    public float Blend;
}
