using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>The graphics card, as far as the drawing classes share it. Main thread only.</summary>
public static partial class Gpu
{
    /// <summary>False without a window: pictures and text then know their sizes, and nothing is uploaded or drawn.</summary>
    public static bool IsReady { get; private set; }

    /// <summary>Counts the windows of this run: what was uploaded for an earlier one is gone.</summary>
    internal static int Session { get; private set; }

    internal static void Open()
    {
        (IsReady, Session) = (true, Session + 1);
        // The library remembers the last window's way of blending and would not set it in this one.
        Rlgl.SetBlendMode(Raylib_cs.BlendMode.Alpha);
        PictureBaker.Current = new PictureBaker();
        GlyphCache.Current = new GlyphCache();
    }

    internal static void Close() => IsReady = false;

    /// <summary>Matrices here are for row vectors; the graphics library reads them the other way round.</summary>
    internal static void SetUniform(int location, in Matrix4x4 matrix) => Rlgl.SetUniformMatrix(location, Matrix4x4.Transpose(matrix));

    internal static unsafe void SetUniform(int location, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* start = values) Rlgl.SetUniform(location, start, (int)ShaderUniformDataType.Vec4, values.Length);
    }

    /// <summary>Copies a part of one framebuffer onto another; the binding of the library lacks the arguments.</summary>
    [LibraryImport(Rlgl.NativeLibName, EntryPoint = "rlBlitFramebuffer")]
    internal static partial void BlitFramebuffer(int left, int bottom, int right, int top, int toLeft, int toBottom, int toRight, int toTop, int mask);
}
