using System.Numerics;

namespace Engine;

public static class Physics
{
    /// <summary>The nearest point, at most <paramref name="reach"/> away, where a ray meets a collider on the layer. Colliders count as upright boxes.</summary>
    public static Vector3? Raycast(Vector3 origin, Vector3 direction, float reach, int layer) =>
        GameLoop.Current.Physics.FirstHit(origin, origin + Vector3.Normalize(direction) * reach, layer);
}
