using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Windows calls a function for each message of the mouse, while the window library takes in its events.</summary>
internal sealed unsafe partial class WindowsClicks : Clicks
{
    private const int MouseHook = 7, MessageTaken = 0, LeftButtonDown = 0x201, LeftButtonUp = 0x202;

    /// <summary>The function knows no object.</summary>
    private static WindowsClicks? current;

    private readonly nint hook = SetWindowsHookExW(MouseHook, &Hear, 0, GetCurrentThreadId());

    public WindowsClicks() => current = this;

    public override void Dispose()
    {
        _ = UnhookWindowsHookEx(hook);
        current = null;
    }

    /// <param name="place">Its first two numbers are the mouse's place on the screen.</param>
    [UnmanagedCallersOnly]
    private static nint Hear(int code, nint message, int* place)
    {
        if (code == MessageTaken && message is LeftButtonDown or LeftButtonUp) current?.Hear(message == LeftButtonDown, place[0], place[1]);
        return CallNextHookEx(0, code, message, place);
    }

    [LibraryImport("user32.dll")]
    private static partial nint SetWindowsHookExW(int kind, delegate* unmanaged<int, nint, int*, nint> callback, nint library, uint thread);

    [LibraryImport("user32.dll")]
    private static partial nint CallNextHookEx(nint hook, int code, nint message, int* place);

    [LibraryImport("user32.dll")]
    private static partial int UnhookWindowsHookEx(nint hook);

    [LibraryImport("kernel32.dll")]
    private static partial uint GetCurrentThreadId();
}
