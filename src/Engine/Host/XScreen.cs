using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The connection to the screen on Linux.</summary>
internal static partial class XScreen
{
    /// <summary>False when nothing would answer to a window. The window library does not survive that.</summary>
    public static bool Answers()
    {
        try
        {
            var display = Open(0);
            if (display != 0) _ = Close(display);
            return display != 0;
        }
        catch (DllNotFoundException)
        {
            return false;
        }
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay")]
    public static partial nint Open(nint name);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    public static partial int Close(nint display);
}
