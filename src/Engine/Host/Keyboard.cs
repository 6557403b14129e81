using Raylib_cs;

namespace Engine;

/// <summary>What is pressed and typed, in the game's own keys.</summary>
internal static class Keyboard
{
    private static readonly (KeyboardKey From, Key To)[] Keys =
    [
        (KeyboardKey.Escape, Key.Escape), (KeyboardKey.Enter, Key.Enter), (KeyboardKey.KpEnter, Key.Enter), (KeyboardKey.Tab, Key.Tab), (KeyboardKey.Space, Key.Space),
        (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Delete, Key.Delete), (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right),
        (KeyboardKey.Up, Key.Up), (KeyboardKey.Down, Key.Down), (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End), (KeyboardKey.F5, Key.F5), (KeyboardKey.F12, Key.F12),
    ];

    private static bool IsCommandKeyDown => OperatingSystem.IsMacOS()
        ? Raylib.IsKeyDown(KeyboardKey.LeftSuper) || Raylib.IsKeyDown(KeyboardKey.RightSuper)
        : Raylib.IsKeyDown(KeyboardKey.LeftControl) || Raylib.IsKeyDown(KeyboardKey.RightControl);

    public static void Sample(Input input)
    {
        // The queue also knows keys that were let go within the frame.
        for (var key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            foreach (var (from, to) in Keys)
                if ((int)from == key) input.Press(to);
            if (key == (int)KeyboardKey.V && IsCommandKeyDown) input.Press(Key.Paste);
        }
        // Only keys that edit go on while they are held: Escape would leave one window after the other.
        foreach (var (from, to) in Keys)
            if (to is Key.Backspace or Key.Delete or Key.Left or Key.Right && Raylib.IsKeyPressedRepeat(from)) input.Press(to);
        for (var character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed()) input.TypedText += char.ConvertFromUtf32(character);
    }
}
