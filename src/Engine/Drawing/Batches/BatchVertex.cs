using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One corner of a flat picture on a canvas.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct BatchVertex
{
    public Vector3 Position;

    /// <summary>0, 0 is the texture's upper left corner.</summary>
    public Vector2 TexCoord;

    /// <summary>Four bytes, multiplied by the opacity: see <see cref="Pack"/>.</summary>
    public uint Color;

    internal Vector4 ClipArea;
    internal Vector2 ClipFade;

    /// <summary>How much is greyed, in X. Free for materials of their own: fragment shaders read it as "extra". See <see cref="IVertexModifier"/>.</summary>
    public Vector2 Extra;

    public static uint Pack(Color color) => MeshVertex.Pack(new Color(color.R * color.A, color.G * color.A, color.B * color.A, color.A));
}
