namespace Engine;

/// <summary>The part of the screen that nothing covers, in pixels of the stage. A window has no notch: it is the whole stage.</summary>
public static class SafeArea
{
    public static Rect Rect => new(0, 0, Screen.StagePixels.Width, Screen.StagePixels.Height);
}
