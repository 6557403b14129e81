/*
 * Settles which clips a state plays, how fast and in what proportion, then samples them. Of builds
 * the mix from the state and the current parameters; Way and Sample apply the same weight and
 * mirroring to travel and posture. Time is counted in passes, so clips of different lengths stay
 * in step.
 */
using System.Numerics;

namespace Engine;

/// <summary>The one or two clips that a state plays at the moment. They share one rhythm, whose length lies between theirs.</summary>
internal readonly record struct ClipMix(AnimationClip? First, AnimationClip? Second, float Weight, float Rate, bool IsMirrored)
{
    /// <summary>
    /// An even mix counts as First; a lone clip has weight 0.
    /// </summary>
    public AnimationClip? Heaviest => Weight > 0.5f ? Second : First;

    public static ClipMix Of(AnimatorState state, AnimatorParameters parameters)
    {
        var (first, second, weight) = state.Blend is { } blend ? Choose(blend, parameters) : (state.Clip, null, 0f);
        var length = first is null ? state.Seconds : second is null ? first.Length : float.Lerp(first.Length, second.Length, weight);
        var speed = state.SpeedBy is null ? state.Speed : state.Speed * parameters.GetNumber(state.SpeedParameter);
        // Passes per second: lengths 1 and 0.6 at weight 0.5 give 0.8, so speed 1 yields 1.25. The
        // lower bound keeps a zero length from dividing by zero.
        return new ClipMix(first, second, weight, speed / MathF.Max(length, 1e-3f), state.MirrorBy is not null && parameters.GetNumber(state.MirrorParameter) != 0);
    }

    /// <summary>Times count how often the clips have played through.</summary>
    public Vector3 Way(double from, double to)
    {
        if (First is null) return default;
        var way = First.WayTo(to) - First.WayTo(from);
        if (Second is not null) way = Vector3.Lerp(way, Second.WayTo(to) - Second.WayTo(from), Weight);
        return IsMirrored ? way with { X = -way.X } : way;
    }

    /// <summary>
    /// Without a clip the pose stays untouched. The spare is overwritten when there is a second
    /// clip, so it must be another object than the pose.
    /// </summary>
    public void Sample(Skeleton skeleton, double time, Pose pose, Pose spare)
    {
        if (First is null) return;
        First.Sample(skeleton, (float)(time * First.Length), pose, IsMirrored);
        if (Second is null) return;
        Second.Sample(skeleton, (float)(time * Second.Length), spare, IsMirrored);
        Pose.Mix(pose, spare, Weight, pose);
    }

    /// <summary>
    /// Needs at least one clip, in ascending order of At. Values beyond either end take the end
    /// clip alone; with clips at 0, 2 and 6, a value of 3 mixes the last two at 0.25.
    /// </summary>
    private static (AnimationClip? First, AnimationClip? Second, float Weight) Choose(AnimatorBlend blend, AnimatorParameters parameters)
    {
        var (clips, value) = (blend.Clips, parameters.GetNumber(blend.Parameter));
        var next = 0;
        while (next < clips.Count && clips[next].At <= value) next++;
        if (next == 0) return (clips[0].Clip, null, 0);
        if (next == clips.Count) return (clips[^1].Clip, null, 0);
        var (low, high) = (clips[next - 1], clips[next]);
        return (low.Clip, high.Clip, (value - low.At) / (high.At - low.At));
    }
}
