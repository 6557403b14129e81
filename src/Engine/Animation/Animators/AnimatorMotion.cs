using System.Numerics;

namespace Engine;

/// <summary>What a layer's state looks like: its clips' time, events, way and posture, and how it comes out of the posture before.</summary>
internal sealed class AnimatorMotion
{
    private AnimatorState? former;
    private double formerTime;
    private float fade, faded;
    private Pose? posture, spare, shown, difference;
    private bool isNew;

    /// <summary>The way that the body went in the last frame, seen from itself.</summary>
    public Vector3 Way { get; private set; }

    public float FadeLeft => MathF.Max(0, fade - faded);

    private bool IsFading => faded < fade;

    private float Weight
    {
        get
        {
            var t = IsFading ? faded / fade : 1;
            return t * t * (3 - 2 * t);
        }
    }

    public void Begin(AnimatorState? from, double time, float seconds)
    {
        (former, formerTime) = (from, time);
        (fade, faded, isNew) = (from is null ? 0 : seconds, 0, true);
    }

    /// <summary>Returns the state's new time.</summary>
    /// <param name="isShown">False: its moments are not raised.</param>
    public double Advance(Animator animator, AnimatorState state, double time, float seconds, bool isShown)
    {
        var clips = ClipMix.Of(state, animator.Parameters);
        var now = time + seconds * clips.Rate;
        Way = clips.Way(time, now);
        if (IsFading && former is not null)
        {
            // A running body does not stand still at once.
            var old = ClipMix.Of(former, animator.Parameters);
            var then = formerTime + seconds * old.Rate;
            Way = Vector3.Lerp(old.Way(formerTime, then), Way, Weight);
            formerTime = then;
        }
        faded += seconds;
        if (isShown) clips.Heaviest?.RaiseEvents(animator, time, now);
        return now;
    }

    /// <summary>The posture at the state's time; kept until the next call.</summary>
    public Pose Sample(Skeleton skeleton, AnimatorParameters parameters, AnimatorState state, double time)
    {
        posture ??= new Pose(skeleton.Count);
        spare ??= new Pose(skeleton.Count);
        ClipMix.Of(state, parameters).Sample(skeleton, time, posture, spare);
        // What was shown last differs from the new motion; that difference melts away. Mixing two moving postures instead would let limbs
        // that are half a turn apart jump from one way round to the other.
        if (isNew && shown is not null) Pose.Subtract(shown, posture, difference ??= new Pose(skeleton.Count));
        isNew = false;
        if (IsFading && difference is not null) Pose.Add(posture, difference, 1 - Weight);
        (shown ??= new Pose(skeleton.Count)).Take(posture);
        return posture;
    }
}
