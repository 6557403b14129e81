using System.Numerics;

namespace Engine;

public enum Key
{
    Escape, Enter, Tab, Space, Backspace, Delete, Left, Right, Up, Down, Home, End, F5, F12,

    /// <summary>Control and V, or what the system has for it.</summary>
    Paste,
}

/// <summary>What pointer and keys did in this frame. The host writes it; tests write it instead of a host.</summary>
public sealed class Input
{
    /// <summary>Where the pointer is when another window takes it away: a held button goes up there, though nobody has let go.</summary>
    public static readonly Vector2 Nowhere = new(-10000, -10000);

    private readonly HashSet<Key> pressed = [];

    /// <summary>Window pixels, from the upper left corner.</summary>
    public Vector2 Pointer { get; set; }

    public bool PointerHeld { get; private set; }
    public bool PointerWentDown { get; private set; }
    public bool PointerWentUp { get; private set; }

    /// <summary>Notches of the wheel; up is positive.</summary>
    public float Wheel { get; set; }

    /// <summary>The same sideways, as touchpads have it; left is positive.</summary>
    public float SideWheel { get; set; }

    public string TypedText { get; set; } = "";

    public bool WentDown(Key key) => pressed.Contains(key);

    /// <summary>The same, and nobody else hears of the key.</summary>
    public bool Take(Key key) => pressed.Remove(key);

    /// <summary>Whoever looks later in this frame finds the pointer not pressed anew.</summary>
    public void TakePointerPress() => PointerWentDown = false;

    public void Press(Key key) => pressed.Add(key);

    public void SetPointer(Vector2 position, bool held)
    {
        Pointer = position;
        if (held && !PointerHeld) PointerWentDown = true;
        if (!held && PointerHeld) PointerWentUp = true;
        PointerHeld = held;
    }

    internal void EndFrame()
    {
        PointerWentDown = PointerWentUp = false;
        Wheel = SideWheel = 0;
        TypedText = "";
        pressed.Clear();
    }
}
