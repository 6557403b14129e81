using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The window library tells only whether the mouse button is down now: a tap that begins and ends within one frame would be lost.
/// Here the screen itself tells of every press. Only for X11 and Windows; elsewhere nothing is heard.
/// </summary>
internal sealed unsafe partial class ShortClicks : IDisposable
{
    private const int MouseHook = 7, MessageTaken = 0, LeftButtonDown = 0x201, LeftButtonUp = 0x202;
    private const int GenericEvent = 35, RawButtonPress = 15, RawButtonRelease = 16, AllMasterDevices = 1, LeftButton = 1;
    private const int EventSize = 192;

    // Windows tells a function that knows no object.
    private static bool pressed;
    private static bool released;

    /// <summary>On Windows, the hook by which the mouse is heard.</summary>
    private readonly nint display;
    private readonly int extension;

    private ShortClicks(nint display, int extension) => (this.display, this.extension) = (display, extension);

    /// <summary>Null when the screen cannot tell.</summary>
    public static ShortClicks? Open()
    {
        if (OperatingSystem.IsWindows())
            return SetWindowsHookExW(MouseHook, &Hear, 0, GetCurrentThreadId()) is not 0 and var hook ? new ShortClicks(hook, 0) : null;
        if (!OperatingSystem.IsLinux()) return null;
        try
        {
            var display = XScreen.Open(0);
            if (display == 0) return null;
            // From this version on presses are told whoever else has caught the mouse.
            int major = 2, minor = 2;
            if (XQueryExtension(display, "XInputExtension", out var extension, out _, out _) != 0 && XIQueryVersion(display, ref major, ref minor) == 0)
            {
                var wanted = stackalloc byte[4];
                wanted[RawButtonPress / 8] |= 1 << RawButtonPress % 8;
                wanted[RawButtonRelease / 8] |= 1 << RawButtonRelease % 8;
                var mask = new EventMask { Device = AllMasterDevices, Length = 4, Bits = wanted };
                if (XISelectEvents(display, XDefaultRootWindow(display), &mask, 1) == 0) return new ShortClicks(display, extension);
            }
            _ = XScreen.Close(display);
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Info($"Very short clicks are not heard: {e.Message}");
        }
        return null;
    }

    /// <summary>Called right before the window library takes in its events.</summary>
    /// <param name="isDown">What the library knew until now: a press that it has already seen is none of ours.</param>
    public void Listen(bool isDown)
    {
        if (OperatingSystem.IsWindows()) return;
        var buffer = stackalloc byte[EventSize];
        while (XPending(display) > 0)
        {
            _ = XNextEvent(display, buffer);
            var cookie = (EventCookie*)buffer;
            if (cookie->Type != GenericEvent || cookie->Extension != extension || XGetEventData(display, buffer) == 0) continue;
            if (((RawEvent*)cookie->Data)->Detail == LeftButton)
            {
                if (cookie->EventType == RawButtonPress) pressed |= !isDown;
                else released = pressed;
            }
            XFreeEventData(display, buffer);
        }
    }

    /// <summary>True once for a click that the library has missed.</summary>
    /// <param name="isDown">What the library knows now.</param>
    public bool Take(bool isDown)
    {
        var missed = released && !isDown;
        if (missed || isDown) pressed = released = false;
        return missed;
    }

    public void Dispose() => _ = OperatingSystem.IsWindows() ? UnhookWindowsHookEx(display) : XScreen.Close(display);

    /// <summary>Windows calls it while the window library takes in its events.</summary>
    [UnmanagedCallersOnly]
    private static nint Hear(int code, nint message, nint details)
    {
        if (code == MessageTaken && message == LeftButtonDown) pressed = true;
        if (code == MessageTaken && message == LeftButtonUp) released = pressed;
        return CallNextHookEx(0, code, message, details);
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct EventMask
    {
        public int Device, Length;
        public byte* Bits;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct EventCookie
    {
        public int Type;
        public nuint Serial;
        public int SendEvent;
        public nint Display;
        public int Extension, EventType;
        public uint Cookie;
        public void* Data;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct RawEvent
    {
        public int Type;
        public nuint Serial;
        public int SendEvent;
        public nint Display;
        public int Extension, EventType;
        public nuint Time;
        public int Device, Source, Detail;
    }

    [LibraryImport("user32.dll")]
    private static partial nint SetWindowsHookExW(int kind, delegate* unmanaged<int, nint, nint, nint> callback, nint library, uint thread);

    [LibraryImport("user32.dll")]
    private static partial nint CallNextHookEx(nint hook, int code, nint message, nint details);

    [LibraryImport("user32.dll")]
    private static partial int UnhookWindowsHookEx(nint hook);

    [LibraryImport("kernel32.dll")]
    private static partial uint GetCurrentThreadId();

    [LibraryImport("libX11.so.6")]
    private static partial nuint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, out int opcode, out int firstEvent, out int firstError);

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, byte* buffer);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint display, byte* cookie);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint display, byte* cookie);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nuint window, EventMask* masks, int count);
}
