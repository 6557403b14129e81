using System.Numerics;

namespace Engine;

/// <summary>
/// One motion of a body. Its content gives "length", perhaps "loop", "events" and "speed" (the way forward in a second), and "tracks" by
/// joint and kind; see docs/motion.md.
/// </summary>
public sealed class AnimationClip : EngineObject
{
    private readonly Dictionary<string, AnimationTrack> tracks;
    private readonly AnimationTrack? root;
    private ClipBinding? binding;

    internal AnimationClip(ClipData data, Dictionary<string, AnimationTrack> tracks)
    {
        (Data, this.tracks, root) = (data, tracks, tracks.GetValueOrDefault("root.p"));
        (Length, Loop, Events) = (data.Length, data.Loop, data.Events);
    }

    /// <summary>Seconds.</summary>
    public float Length { get; }

    public bool Loop { get; }

    /// <summary>Moments that others take part in, such as a kick, in seconds.</summary>
    public IReadOnlyList<(float Time, string Name)> Events { get; }

    internal ClipData Data { get; }

    /// <summary>The posture at a moment. The way along the ground is left out of it: whoever plays the clip moves the body by that.</summary>
    /// <param name="mirrored">A left-footed player, a dive to the other side.</param>
    public void Sample(Skeleton skeleton, float time, Pose pose, bool mirrored = false)
    {
        if (binding?.Skeleton != skeleton) binding = new ClipBinding(skeleton, Data, tracks);
        time = Loop ? time - MathF.Floor(time / Length) * Length : Math.Clamp(time, 0, Length);
        binding.Sample(time, pose, mirrored != Data.IsMirrored);
    }

    /// <summary>How far the body has come after so many times through the clip.</summary>
    internal Vector3 WayTo(double rounds)
    {
        if (!Loop) rounds = Math.Clamp(rounds, 0, 1);
        var way = new Vector3(0, 0, (float)(Data.Speed * Length * rounds));
        if (root is null) return way;
        var whole = Loop ? Math.Floor(rounds) : 0;
        var place = root.At((float)(rounds - whole) * Length) - root.At(0) + (float)whole * (root.At(Length) - root.At(0));
        return way + new Vector3(Data.IsMirrored ? -place.X : place.X, 0, place.Z);
    }

    /// <summary>Raises what lies between two times, counted in rounds through the clip.</summary>
    internal void RaiseEvents(Animator animator, double from, double to)
    {
        for (var i = 0; i < Data.Events.Length; i++)
        {
            var (time, name) = Data.Events[i];
            var at = time / Length;
            var count = Loop ? Math.Ceiling(to - at) - Math.Ceiling(from - at) : from <= at && at < to ? 1 : 0;
            for (; count > 0; count--) animator.RaiseClipEvent(name);
        }
    }
}

/// <summary>What a clip's file says beside its tracks.</summary>
internal sealed record ClipData
{
    public float Length { get; init; }
    public bool Loop { get; init; }

    /// <summary>Units forward in a second.</summary>
    public float Speed { get; init; }

    /// <summary>The right side does what the left one did half a round before.</summary>
    public bool Half { get; init; }

    /// <summary>The thing in play is between the hands.</summary>
    public bool Held { get; init; }

    /// <summary>The joint in whose space hands are placed.</summary>
    public string HandIn { get; init; } = "";

    public bool IsMirrored { get; init; }
    public (float Time, string Name)[] Events { get; init; } = [];
}
