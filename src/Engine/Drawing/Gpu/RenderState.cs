using Raylib_cs;

namespace Engine;

/// <summary>Switches of the graphics card that materials set.</summary>
internal static class RenderState
{
    private const int CullFront = 0, CullBack = 1;

    public static void SetBlend(BlendMode mode)
    {
        if (mode == BlendMode.Opaque)
        {
            Rlgl.DisableColorBlend();
            return;
        }
        Rlgl.EnableColorBlend();
        var (target, equation) = mode switch
        {
            BlendMode.Additive => (Rlgl.ONE, Rlgl.FUNC_ADD),
            BlendMode.Maximum => (Rlgl.ONE, Rlgl.MAX),
            _ => (Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD),
        };
        Rlgl.SetBlendFactors(Rlgl.ONE, target, equation);
        Rlgl.SetBlendMode(Raylib_cs.BlendMode.Custom);
    }

    public static void Set(Material material)
    {
        SetBlend(material.Blend);
        if (material.DepthTest) Rlgl.EnableDepthTest();
        else Rlgl.DisableDepthTest();
        if (material.DepthWrite) Rlgl.EnableDepthMask();
        else Rlgl.DisableDepthMask();
        if (material.Cull == CullMode.None)
        {
            Rlgl.DisableBackfaceCulling();
            return;
        }
        Rlgl.EnableBackfaceCulling();
        // The view turns the left-handed world into the card's right-handed one, and with it the sense of every triangle.
        Rlgl.SetCullFace(material.Cull == CullMode.Back ? CullFront : CullBack);
    }

    /// <summary>As the graphics library expects to find it.</summary>
    public static void Reset()
    {
        SetBlend(BlendMode.Alpha);
        Rlgl.EnableDepthMask();
        Rlgl.DisableDepthTest();
        Rlgl.SetCullFace(CullBack);
        Rlgl.EnableBackfaceCulling();
    }
}
