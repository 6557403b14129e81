/*
 * Opens a second connection to the X server and asks there for raw button events, which are
 * reported on the root window whichever window the pointer is over. Connect makes the object only
 * when all of that has succeeded. Listen then empties the connection's queue and turns left button
 * events into the two inherited flags, from which Take tells a missed click. The object owns the
 * connection until Dispose closes it.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Hears the mouse over a connection of its own to the screen.</summary>
internal sealed unsafe partial class XShortClicks : ShortClicks
{
    private const int GenericEvent = 35, RawButtonPress = 15, RawButtonRelease = 16, AllMasterDevices = 1, LeftButton = 1;
    /// <summary>
    /// XNextEvent fills a whole XEvent, a union padded to 24 longs: 192 bytes where a long has
    /// eight.
    /// </summary>
    private const int EventSize = 192;

    private readonly nint display;
    private readonly int extension;

    private XShortClicks(nint display, int extension) => (this.display, this.extension) = (display, extension);

    /// <summary>Null when the screen cannot tell.</summary>
    public static XShortClicks? Connect()
    {
        try
        {
            var display = XScreen.Open(0);
            if (display == 0) return null;
            // From this version on presses are told whoever else has caught the mouse.
            int major = 2, minor = 2;
            // The two calls report success in opposite ways: XQueryExtension with a nonzero value,
            // XIQueryVersion with 0.
            if (XQueryExtension(display, "XInputExtension", out var extension, out _, out _) != 0 && XIQueryVersion(display, ref major, ref minor) == 0)
            {
                var wanted = stackalloc byte[4];
                // One bit for each event type, eight to a byte: 15 is bit 7 of byte 1, and 16 is
                // bit 0 of byte 2.
                wanted[RawButtonPress / 8] |= 1 << RawButtonPress % 8;
                wanted[RawButtonRelease / 8] |= 1 << RawButtonRelease % 8;
                var mask = new EventMask { Device = AllMasterDevices, Length = 4, Bits = wanted };
                // The new object takes over the connection; when a check fails instead, control
                // falls through to the close below.
                if (XISelectEvents(display, XDefaultRootWindow(display), &mask, 1) == 0) return new XShortClicks(display, extension);
            }
            _ = XScreen.Close(display);
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Info($"Very short clicks are not heard: {e.Message}");
        }
        return null;
    }

    public override void Listen(bool isDown)
    {
        var buffer = stackalloc byte[EventSize];
        // XNextEvent would block on an empty queue, so the count is asked first.
        while (XPending(display) > 0)
        {
            _ = XNextEvent(display, buffer);
            var cookie = (EventCookie*)buffer;
            // XGetEventData stands last, so an event skipped here has no data to free; whatever
            // gets past this line must reach XFreeEventData.
            if (cookie->Type != GenericEvent || cookie->Extension != extension || XGetEventData(display, buffer) == 0) continue;
            if (((RawEvent*)cookie->Data)->Detail == LeftButton)
            {
                // With isDown false, a press and release in one batch set both flags, and
                // Take(false) reports a click. With isDown true the press is not noted, so its
                // release leaves IsReleased false.
                if (cookie->EventType == RawButtonPress) IsPressed |= !isDown;
                else IsReleased = IsPressed;
            }
            XFreeEventData(display, buffer);
        }
    }

    public override void Dispose() => _ = XScreen.Close(display);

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

    /// <summary>
    /// Follows Xlib's XIRawEvent only as far as the button number. It is read through a pointer
    /// into Xlib's memory, so order and widths of the fields must match.
    /// </summary>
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
