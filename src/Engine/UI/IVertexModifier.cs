using System.Numerics;

namespace Engine;

/// <summary>A component that changes the corners of the graphic beside it each time it is drawn, for materials that want more than a place in the texture.</summary>
public interface IVertexModifier
{
    /// <param name="local">The corner in the object's units, counted from its pivot.</param>
    void Modify(ref BatchVertex corner, Vector3 local);
}
