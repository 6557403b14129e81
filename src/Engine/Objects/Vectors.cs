using System.Numerics;

namespace Engine;

public static class Vectors
{
    private const float NoWay = 1e-5f;

    /// <summary>Of length 1; zero when there is no way to go.</summary>
    public static Vector3 Direction(this Vector3 way) => way.Length() > NoWay ? Vector3.Normalize(way) : Vector3.Zero;
}
