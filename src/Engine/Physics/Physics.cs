using System.Numerics;

namespace Engine;

public static class Physics
{
    /// <summary>The nearest point, at most <paramref name="reach"/> away, where a ray meets a collider on one of the layers. Colliders count as upright boxes.</summary>
    public static Vector3? Raycast(Vector3 origin, Vector3 direction, float reach, int layerMask) =>
        GameLoop.Current.Physics.FirstHit(origin, origin + Vector3.Normalize(direction) * reach, layerMask);
}
