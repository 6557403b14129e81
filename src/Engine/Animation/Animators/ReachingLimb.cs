using System.Numerics;

namespace Engine;

/// <summary>
/// An arm or a leg whose end goes to a place; the elbow or knee follows. Legs do so always, unless their weight is keyed; arms only where it is.
/// </summary>
internal sealed class ReachingLimb(Skeleton skeleton, int end, int low, int up, bool isLeg)
{
    private static readonly Vector3 Heel = new(0, -0.103f, -0.095f), Toe = new(0, -0.103f, 0.205f);

    private readonly float upper = Vector3.Distance(skeleton.Pivots[up], skeleton.Pivots[low]);
    private readonly float lower = Vector3.Distance(skeleton.Pivots[low], skeleton.Pivots[end]);

    public int End => end;
    public bool IsRight { get; } = skeleton.IsRight(end);

    public AnimationTrack? Weight { get; init; }
    public AnimationTrack? Place { get; init; }
    public AnimationTrack? Turn { get; init; }

    private float Side => IsRight ? 1 : -1;

    public void Reach(float time, Pose pose, int handSpace)
    {
        var foot = ClipBinding.Turn(Turn, time, Side);
        if (isLeg) pose.Turns[end] = foot;
        var weight = Weight?.At(time).X ?? (isLeg ? 1 : 0);
        if (weight <= 0) return;

        World(pose, up, out var hip, out _);
        World(pose, skeleton.Parents[up], out _, out var body);
        World(pose, 0, out var rootPlace, out var root);
        var goal = ClipBinding.Place(Place, time, Side);
        Vector3 front;
        if (isLeg)
        {
            goal = rootPlace + Vector3.Transform(AboveGround(goal + skeleton.Pivots[end], foot), root);
            front = Vector3.Transform(Vector3.UnitZ, body) + Vector3.Transform(Vector3.UnitZ, root * foot) + Vector3.Transform(new Vector3(Side * 0.12f, 0, 0.4f), root);
        }
        else
        {
            World(pose, handSpace, out var spacePlace, out var space);
            goal = spacePlace + Vector3.Transform(goal - skeleton.Pivots[handSpace], space);
            front = -Vector3.Transform(new Vector3(Side * 0.55f, -0.45f, -0.7f), body);
        }
        var (upperTurn, lowerTurn) = Bend(goal - hip, front);
        pose.Turns[up] = Quaternion.Slerp(pose.Turns[up], Quaternion.Inverse(body) * upperTurn, weight);
        pose.Turns[low] = Quaternion.Slerp(pose.Turns[low], Quaternion.Inverse(upperTurn) * lowerTurn, weight);
        if (isLeg) pose.Turns[end] = Quaternion.Slerp(foot, Quaternion.Inverse(lowerTurn) * (root * foot), weight);
    }

    /// <summary>Neither heel nor toe goes into the ground.</summary>
    private static Vector3 AboveGround(Vector3 ankle, Quaternion foot)
    {
        var lowest = ankle.Y + MathF.Min(Vector3.Transform(Heel, foot).Y, Vector3.Transform(Toe, foot).Y);
        return lowest < 0 ? ankle with { Y = ankle.Y - lowest } : ankle;
    }

    /// <summary>The turns of both bones, in the body's space, that bring the end to the goal or as near as it goes.</summary>
    private (Quaternion Upper, Quaternion Lower) Bend(Vector3 way, Vector3 towards)
    {
        var length = Math.Clamp(way.Length(), MathF.Abs(upper - lower) + 0.03f, (upper + lower) * 0.999f);
        var along = Vector3.Normalize(way);
        var front = Vector3.Normalize(towards - along * Vector3.Dot(towards, along));
        var cos = (upper * upper + length * length - lower * lower) / (2 * upper * length);
        var sin = MathF.Sqrt(MathF.Max(0, 1 - cos * cos));
        var knee = along * upper * cos + front * upper * (isLeg ? sin : -sin);
        return (Aim(knee, front), Aim(along * length - knee, front));
    }

    /// <summary>The turn that takes a bone which hangs down, its front forward, to the given direction.</summary>
    private static Quaternion Aim(Vector3 along, Vector3 front)
    {
        var y = -Vector3.Normalize(along);
        var x = Vector3.Normalize(Vector3.Cross(y, front));
        var z = Vector3.Cross(x, y);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    private void World(Pose pose, int joint, out Vector3 place, out Quaternion turn)
    {
        (place, turn) = (default, Quaternion.Identity);
        for (var i = joint; i >= 0; i = skeleton.Parents[i])
        {
            place = skeleton.Offsets[i] + pose.Shifts[i] + Vector3.Transform(place, pose.Turns[i]);
            turn = pose.Turns[i] * turn;
        }
    }
}
