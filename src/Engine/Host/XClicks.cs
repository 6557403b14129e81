using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Lets the screen record what the mouse's buttons do and what the game's window is told of it, over connections of its own.</summary>
internal sealed unsafe partial class XClicks : Clicks
{
    private const int ButtonPress = 4, ButtonRelease = 5, LeftButton = 1, FromServer = 0, EventSize = 192;

    /// <summary>The function that hears the records knows no object.</summary>
    private static XClicks? current;

    /// <summary>One that asks for the records, and one that brings them.</summary>
    private readonly nint control = XScreen.Open(0), records = XScreen.Open(0);

    private nuint recording;

    /// <summary>Where on the screen a button has last gone down, and up.</summary>
    private (int X, int Y) pressed, released;

    private Vector2 wheel;

    private XClicks() => current = this;

    /// <summary>Null when the screen cannot tell.</summary>
    public static XClicks? Connect()
    {
        try
        {
            var clicks = new XClicks();
            if (clicks.Begin()) return clicks;
            clicks.Dispose();
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Info($"Clicks within long frames are not heard: {e.Message}");
        }
        return null;
    }

    public override void Listen()
    {
        // Records are heard while it looks for events. Those that everybody gets, such as for a new keyboard layout, would keep it from reading on.
        var unwanted = stackalloc byte[EventSize];
        while (XPending(records) > 0) _ = XNextEvent(records, unwanted);
    }

    public override Vector2? TakeWheel()
    {
        var turned = wheel;
        wheel = Vector2.Zero;
        return turned;
    }

    public override void Dispose()
    {
        current = null;
        // The other connection can't be closed while it waits for records.
        if (recording != 0) _ = XRecordDisableContext(control, recording);
        foreach (var connection in (nint[])[control, records])
            if (connection != 0) _ = XScreen.Close(connection);
    }

    private bool Begin()
    {
        if (control == 0 || records == 0 || XRecordQueryVersion(control, out _, out _) == 0) return false;
        // What it draws on tells the window library's connection: what other programs are told is not recorded.
        var client = glXGetCurrentDrawable() & XRecordIdBaseMask(control);
        if (client == 0) return false;
        var range = XRecordAllocRange();
        (range->FirstTold, range->LastTold, range->FirstDone, range->LastDone) = (ButtonPress, ButtonRelease, ButtonPress, ButtonRelease);
        recording = XRecordCreateContext(control, 0, &client, 1, &range, 1);
        _ = XFree(range);
        // The other connection must find it.
        _ = XSync(control, 0);
        return recording != 0 && XRecordEnableContextAsync(records, recording, &Hear, 0) != 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    private static void Hear(nint closure, Record* record)
    {
        if (record->Category == FromServer) current?.Hear(record->Event, isTold: record->Client != 0);
        XRecordFreeData(record);
    }

    /// <param name="isTold">To the window. Before that the device has done it, and only then the place is sure: a window manager may hold the news back until the mouse is elsewhere.</param>
    private void Hear(ButtonEvent* e, bool isTold)
    {
        var isDown = e->Type == ButtonPress;
        ref var place = ref isDown ? ref pressed : ref released;
        if (!isTold) place = (e->ScreenX, e->ScreenY);
        else if (e->Button == LeftButton) Hear(isDown, place.X, place.Y);
        else if (isDown) wheel += Notch(e->Button);
    }

    /// <summary>Here the wheel's ways are buttons, too: up, down, left and right.</summary>
    private static Vector2 Notch(byte button) => button switch
    {
        4 => Vector2.UnitY,
        5 => -Vector2.UnitY,
        6 => Vector2.UnitX,
        7 => -Vector2.UnitX,
        _ => Vector2.Zero,
    };

    /// <summary>Of its parts only those for what windows are told and for what devices have done matter here.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 32)]
    private struct Range
    {
        [FieldOffset(16)] public byte FirstTold;
        [FieldOffset(17)] public byte LastTold;
        [FieldOffset(18)] public byte FirstDone;
        [FieldOffset(19)] public byte LastDone;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Record
    {
        public nuint Client, Time, Sequence;
        public int Category, IsSwapped;
        public ButtonEvent* Event;
        public nuint Length;
    }

    /// <summary>As it comes over the line.</summary>
    [StructLayout(LayoutKind.Explicit)]
    private struct ButtonEvent
    {
        [FieldOffset(0)] public byte Type;
        [FieldOffset(1)] public byte Button;
        [FieldOffset(20)] public short ScreenX;
        [FieldOffset(22)] public short ScreenY;
    }

    [LibraryImport("libX11.so.6")]
    private static partial int XSync(nint display, int discard);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(void* data);

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, byte* buffer);

    [LibraryImport("libGL.so.1")]
    private static partial nuint glXGetCurrentDrawable();

    [LibraryImport("libXtst.so.6")]
    private static partial int XRecordQueryVersion(nint display, out int major, out int minor);

    [LibraryImport("libXtst.so.6")]
    private static partial nuint XRecordIdBaseMask(nint display);

    [LibraryImport("libXtst.so.6")]
    private static partial Range* XRecordAllocRange();

    [LibraryImport("libXtst.so.6")]
    private static partial nuint XRecordCreateContext(nint display, int flags, nuint* clients, int clientCount, Range** ranges, int rangeCount);

    [LibraryImport("libXtst.so.6")]
    private static partial int XRecordEnableContextAsync(nint display, nuint context, delegate* unmanaged[Cdecl]<nint, Record*, void> callback, nint closure);

    [LibraryImport("libXtst.so.6")]
    private static partial int XRecordDisableContext(nint display, nuint context);

    [LibraryImport("libXtst.so.6")]
    private static partial void XRecordFreeData(Record* record);
}
