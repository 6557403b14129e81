using Engine;

namespace Foundation.Ui;

public static class DeviceInput
{
    /// <summary>Escape is the back button of a desktop.</summary>
    public static bool BackButtonPressed() => GameLoop.Current.Input.WentDown(Key.Escape);
}
