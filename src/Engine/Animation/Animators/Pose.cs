using System.Numerics;

namespace Engine;

/// <summary>A body's posture: for each joint a shift, a turn and a size, relative to the parent; with it the face and the thing in play.</summary>
public sealed class Pose
{
    public readonly Vector3[] Shifts;
    public readonly Quaternion[] Turns;
    public readonly Vector3[] Sizes;

    public Pose(int joints)
    {
        (Shifts, Turns, Sizes) = (new Vector3[joints], new Quaternion[joints], new Vector3[joints]);
        Array.Fill(Turns, Quaternion.Identity);
        Array.Fill(Sizes, Vector3.One);
    }

    /// <summary>Eyes open (0 to 1.2), brows (-1 angry to 1 raised), mouth open (0 to 1), smile (-1 to 1).</summary>
    public Vector4 Face { get; set; } = new(1, 0, 0, 0.5f);

    /// <summary>Where the clip wants the thing that the body handles, such as a ball, seen from the root; null when it handles none.</summary>
    public Vector3? Prop { get; set; }

    /// <summary>The result may be one of the two.</summary>
    public static void Mix(Pose from, Pose to, float weight, Pose result)
    {
        for (var i = 0; i < result.Shifts.Length; i++)
        {
            result.Shifts[i] = Vector3.Lerp(from.Shifts[i], to.Shifts[i], weight);
            result.Sizes[i] = Vector3.Lerp(from.Sizes[i], to.Sizes[i], weight);
            result.Turns[i] = Quaternion.Slerp(from.Turns[i], to.Turns[i], weight);
        }
        result.Face = Vector4.Lerp(from.Face, to.Face, weight);
        // A thing that only one of the two handles neither jumps nor drifts: the newer motion decides.
        result.Prop = from.Prop is { } a && to.Prop is { } b ? Vector3.Lerp(a, b, weight) : to.Prop;
    }

    public void Take(Pose other)
    {
        other.Shifts.CopyTo(Shifts, 0);
        other.Turns.CopyTo(Turns, 0);
        other.Sizes.CopyTo(Sizes, 0);
        (Face, Prop) = (other.Face, other.Prop);
    }

    /// <summary>What leads from one posture to another.</summary>
    internal static void Subtract(Pose to, Pose from, Pose result)
    {
        for (var i = 0; i < result.Shifts.Length; i++)
        {
            result.Shifts[i] = to.Shifts[i] - from.Shifts[i];
            result.Sizes[i] = to.Sizes[i] - from.Sizes[i];
            result.Turns[i] = Quaternion.Conjugate(from.Turns[i]) * to.Turns[i];
        }
        result.Face = to.Face - from.Face;
    }

    /// <summary>Goes a part of the way that <see cref="Subtract"/> found.</summary>
    internal static void Add(Pose pose, Pose difference, float part)
    {
        for (var i = 0; i < pose.Shifts.Length; i++)
        {
            pose.Shifts[i] += difference.Shifts[i] * part;
            pose.Sizes[i] += difference.Sizes[i] * part;
            pose.Turns[i] *= Quaternion.Slerp(Quaternion.Identity, difference.Turns[i], part);
        }
        pose.Face += difference.Face * part;
    }
}
