using System.Numerics;

namespace Engine;

/// <summary>What a layer's state looks like: its clips' time, events, way and posture, with the cross-fade from the state before.</summary>
internal sealed class AnimatorMotion
{
    private AnimatorState? former;
    private double formerTime;
    private float fade, faded;
    private Pose? frozen, posture, second;

    /// <summary>The way that the body went in the last frame, seen from itself.</summary>
    public Vector3 Way { get; private set; }

    private float Weight => faded >= fade ? 1 : faded / fade is var t ? t * t * (3 - 2 * t) : 1;

    public bool IsFading => faded < fade;

    public void Begin(AnimatorState? from, double time, float seconds)
    {
        // A fade that is cut short goes on from the posture that was reached.
        if (IsFading && frozen is not null && posture is not null)
        {
            frozen.Take(posture);
            former = null;
        }
        else
        {
            former = from;
        }
        (formerTime, fade, faded) = (time, from is null ? 0 : seconds, 0);
    }

    /// <summary>Returns the state's new time.</summary>
    public double Advance(Animator animator, AnimatorState state, double time, float seconds)
    {
        var clips = ClipMix.Of(state, animator.Parameters);
        var now = time + seconds * clips.Rate;
        var way = clips.Way(time, now);
        if (IsFading)
        {
            if (former is not null)
            {
                var old = ClipMix.Of(former, animator.Parameters);
                var then = formerTime + seconds * old.Rate;
                way = Vector3.Lerp(old.Way(formerTime, then), way, Weight);
                formerTime = then;
            }
            faded += seconds;
        }
        Way = clips.IsMirrored ? way with { X = -way.X } : way;
        clips.Heaviest?.RaiseEvents(animator, time, now);
        return now;
    }

    /// <summary>The posture at the state's time; kept until the next call.</summary>
    public Pose Sample(Skeleton skeleton, AnimatorParameters parameters, AnimatorState state, double time)
    {
        posture ??= new Pose(skeleton.Count);
        second ??= new Pose(skeleton.Count);
        frozen ??= new Pose(skeleton.Count);
        ClipMix.Of(state, parameters).Sample(skeleton, time, posture, second);
        if (!IsFading) return posture;
        if (former is not null) ClipMix.Of(former, parameters).Sample(skeleton, formerTime, frozen, second);
        Pose.Mix(frozen, posture, Weight, posture);
        return posture;
    }
}
