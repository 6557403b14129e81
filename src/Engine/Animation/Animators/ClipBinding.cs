/*
 * Turns the keyed tracks of one clip into a whole pose. The constructor picks a track for each
 * joint by name and sets up the limbs, and Sample then fills the pose at a given time. Its order
 * counts: the limbs read the turns already written above them, a held prop reads the finished
 * hands, and mirroring comes last because the steps before it work with unmirrored sides.
 */
using System.Numerics;

namespace Engine;

/// <summary>A clip's tracks joined to the joints of one skeleton.</summary>
internal sealed class ClipBinding
{
    private const float LagSeconds = 0.07f;

    /// <summary>
    /// Feet first, then hands: for a held prop, Sample takes the limbs at 2 and 3 as the two hands.
    /// </summary>
    private static readonly (string End, string Low, string Up)[] LimbJoints =
        [("footL", "shinL", "legL"), ("footR", "shinR", "legR"), ("handL", "foreL", "armL"), ("handR", "foreR", "armR")];

    private readonly ClipData data;
    private readonly AnimationTrack?[] moves, turns, sizes;
    private readonly AnimationTrack? face, prop, sway;
    private readonly ReachingLimb[] limbs;
    private readonly int handSpace;

    public ClipBinding(Skeleton skeleton, ClipData data, Dictionary<string, AnimationTrack> tracks)
    {
        (Skeleton, this.data) = (skeleton, data);
        // "arm" stands for armL and armR.
        AnimationTrack? Find(string joint, string kind) =>
            tracks.GetValueOrDefault(joint + kind) ?? (joint[^1] is 'L' or 'R' ? tracks.GetValueOrDefault(joint[..^1] + kind) : null);
        // Joints with a placed prefix get null, since the limbs read those tracks themselves, as
        // goals for their ends and turns of the feet.
        AnimationTrack?[] All(string kind, params string[] placed) =>
            [.. skeleton.Joints.Select(joint => placed.Any(joint.Name.StartsWith) ? null : Find(joint.Name, kind))];

        (moves, turns, sizes) = (All(".p", "foot", "hand"), All(".r", "foot"), All(".s"));
        (face, prop, sway) = (tracks.GetValueOrDefault("face"), tracks.GetValueOrDefault("ball"), tracks.GetValueOrDefault("hips.p"));
        // A name that is not found gives -1 and so becomes 0, the root.
        handSpace = Math.Max(0, skeleton.Find(data.HandIn));
        limbs = [.. LimbJoints.Where(limb => skeleton.Find(limb.End) >= 0).Select(limb => new ReachingLimb(
            skeleton, skeleton.Find(limb.End), skeleton.Find(limb.Low), skeleton.Find(limb.Up), limb.End.StartsWith("foot", StringComparison.Ordinal))
        {
            Weight = Find(limb.End, ".w"),
            Place = Find(limb.End, ".p"),
            Turn = limb.End.StartsWith("foot", StringComparison.Ordinal) ? Find(limb.End, ".r") : null,
        })];
    }

    public Skeleton Skeleton { get; }

    public void Sample(float time, Pose pose, bool mirrored)
    {
        // Right joints run half a clip ahead, so one set of keys serves both legs of a walk: with
        // length 1.2 and time 0.9, they read at 1.5 % 1.2 = 0.3.
        var late = data.Half ? (time + data.Length / 2) % data.Length : time;
        for (var i = 0; i < moves.Length; i++)
        {
            var (side, at) = (Skeleton.IsLeft(i) ? -1 : 1, Skeleton.IsRight(i) ? late : time);
            pose.Shifts[i] = Place(moves[i], at, side);
            pose.Turns[i] = Turn(turns[i], at, side);
            pose.Sizes[i] = sizes[i] is { } size ? size.At(at).AsVector3() : Vector3.One;
        }
        // The root's travel over the ground is taken out of the pose, and out of the keyed prop
        // too, so that both keep their distance.
        var way = pose.Shifts[0] with { Y = 0 };
        pose.Shifts[0] -= way;
        pose.Face = face?.At(time) ?? new Vector4(1, 0, 0, 0.5f);
        pose.Prop = prop is not null && time >= prop.First && time <= prop.Last ? Place(prop, time, 1) - way : null;
        SwingLooseJoints(time, pose);
        foreach (var limb in limbs) limb.Reach(limb.IsRight ? late : time, pose, handSpace);
        if (data.Held) pose.Prop = (Palm(pose, limbs[2].End) + Palm(pose, limbs[3].End)) / 2;
        if (mirrored) Mirror(pose);
    }

    /// <summary>Degrees: first the twist about the limb (y), then sideways (z), then forwards (x).</summary>
    internal static Quaternion Turn(AnimationTrack? track, float time, float side)
    {
        if (track is null) return Quaternion.Identity;
        var angles = track.At(time) * (MathF.PI / 180);
        // Reflecting left and right reverses turns about y and z but not about x: keys (30, 10,
        // 20) turn a left joint by 30, -10 and -20.
        return Quaternion.CreateFromAxisAngle(Vector3.UnitX, angles.X) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angles.Z * side)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitY, angles.Y * side);
    }

    internal static Vector3 Place(AnimationTrack? track, float time, float side)
    {
        if (track is null) return default;
        var place = track.At(time);
        return new Vector3(place.X * side, place.Y, place.Z);
    }

    private void SwingLooseJoints(float time, Pose pose)
    {
        if (sway is null) return;
        // Near the start a loop looks back into its own end: at 0.02 with length 1, it compares
        // with 0.95. Other clips compare with their first moment.
        var before = time > LagSeconds ? time - LagSeconds : data.Loop ? time - LagSeconds + data.Length : 0;
        var moved = Place(sway, time, 1) - Place(sway, before, 1);
        for (var i = 0; i < Skeleton.Count; i++)
        {
            if (!Skeleton.Joints[i].Loose) continue;
            // Replaces any keyed turn of the joint. Hips that rise by 0.05 within the lag give
            // -21; a fall of 0.1 gives 42, held at 40.
            pose.Turns[i] = Rotations.Euler(Math.Clamp(moved.Y * -420 - moved.Z * 260, -50, 40), 0, Math.Clamp(moved.X * -300, -40, 40));
        }
    }

    /// <summary>
    /// Carries a point in the hand's space up through each parent to the root, applying size, then
    /// turn, then shift.
    /// </summary>
    private Vector3 Palm(Pose pose, int hand)
    {
        var place = new Vector3(0, -0.07f, 0.03f);
        for (var i = hand; i >= 0; i = Skeleton.Parents[i]) place = Skeleton.Offsets[i] + pose.Shifts[i] + Vector3.Transform(place * pose.Sizes[i], pose.Turns[i]);
        return place;
    }

    private void Mirror(Pose pose)
    {
        for (var i = 0; i < Skeleton.Count; i++)
        {
            var twin = Skeleton.Twins[i];
            // Swaps a pair once, at its later joint; a joint without a twin is its own and stays.
            if (twin >= i) continue;
            (pose.Shifts[i], pose.Shifts[twin]) = (pose.Shifts[twin], pose.Shifts[i]);
            (pose.Turns[i], pose.Turns[twin]) = (pose.Turns[twin], pose.Turns[i]);
            (pose.Sizes[i], pose.Sizes[twin]) = (pose.Sizes[twin], pose.Sizes[i]);
        }
        for (var i = 0; i < Skeleton.Count; i++)
        {
            // Swapping alone would leave limbs bent towards the wrong side; negating y and z of
            // the quaternion reflects the turn across x = 0.
            pose.Shifts[i].X = -pose.Shifts[i].X;
            (pose.Turns[i].Y, pose.Turns[i].Z) = (-pose.Turns[i].Y, -pose.Turns[i].Z);
        }
        if (pose.Prop is { } place) pose.Prop = place with { X = -place.X };
    }
}
