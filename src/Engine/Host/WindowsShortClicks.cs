/*
 * Hooks the mouse messages of one thread and notes in the two inherited flags when the left button
 * goes down and up. Listen is not overridden, because the hook is called while messages are being
 * fetched; Take then reads the flags. The hook function is static and finds its object through a
 * static field, so the instance made last is the one that hears.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Windows calls a function for each message of the mouse, while the window library takes in its events.</summary>
internal sealed unsafe partial class WindowsShortClicks : ShortClicks
{
    private const int MouseHook = 7, MessageTaken = 0, LeftButtonDown = 0x201, LeftButtonUp = 0x202;

    /// <summary>The function knows no object.</summary>
    private static WindowsShortClicks? current;

    /// <summary>
    /// Bound to the thread that constructs the object, so that must be the thread that takes in the
    /// window's messages.
    /// </summary>
    private readonly nint hook = SetWindowsHookExW(MouseHook, &Hear, 0, GetCurrentThreadId());

    public WindowsShortClicks() => current = this;

    public override void Dispose()
    {
        _ = UnhookWindowsHookEx(hook);
        current = null;
    }

    [UnmanagedCallersOnly]
    private static nint Hear(int code, nint message, nint details)
    {
        if (current is { } clicks && code == MessageTaken)
        {
            if (message == LeftButtonDown) clicks.IsPressed = true;
            // A release without a press heard before it leaves this false.
            if (message == LeftButtonUp) clicks.IsReleased = clicks.IsPressed;
        }
        return CallNextHookEx(0, code, message, details);
    }

    [LibraryImport("user32.dll")]
    private static partial nint SetWindowsHookExW(int kind, delegate* unmanaged<int, nint, nint, nint> callback, nint library, uint thread);

    [LibraryImport("user32.dll")]
    private static partial nint CallNextHookEx(nint hook, int code, nint message, nint details);

    [LibraryImport("user32.dll")]
    private static partial int UnhookWindowsHookEx(nint hook);

    [LibraryImport("kernel32.dll")]
    private static partial uint GetCurrentThreadId();
}
