using System.Numerics;
using Engine;

namespace Foundation.Ui;

/// <summary>Tells the graphic's material where in the rectangle each corner lies: 0, 0 to 1, 1. The pivot must be the middle.</summary>
public sealed class QuadDrawerOnUV3 : Component, IVertexModifier
{
    /// <summary>Of the rectangle as it is now.</summary>
    public Vector2 Size => RectTransform.Rect.Size;

    public static float Remap(float value, float from1, float to1, float from2, float to2) => (value - from1) / (to1 - from1) * (to2 - from2) + from2;

    public void Modify(ref BatchVertex corner, Vector3 local)
    {
        if (!IsActiveAndEnabled) return;
        var half = Size / 2;
        corner.Extra = new Vector2(Remap(local.X, -half.X, half.X, 0, 1), Remap(local.Y, -half.Y, half.Y, 0, 1));
    }
}
