using System.Numerics;

namespace Engine;

/// <summary>
/// The window in pixels and the stage in it. The stage is 1080 x 1920 units, scaled as a whole and placed in the middle of any window.
/// </summary>
public static class Screen
{
    public const float StageWidth = 1080, StageHeight = 1920;

    public static int Width => Math.Max(1, GameLoop.Current.Host.WindowSize.Width);

    public static int Height => Math.Max(1, GameLoop.Current.Host.WindowSize.Height);

    /// <summary>Pixels that one unit of the stage takes.</summary>
    public static float PixelsPerUnit => MathF.Min(Width / StageWidth, Height / StageHeight);

    /// <summary>The stage in whole pixels, from the window's lower left corner.</summary>
    public static Rect StagePixels
    {
        get
        {
            var (width, height) = (MathF.Round(StageWidth * PixelsPerUnit), MathF.Round(StageHeight * PixelsPerUnit));
            return new Rect(MathF.Floor((Width - width) / 2), MathF.Floor((Height - height) / 2), width, height);
        }
    }

    /// <summary>A point of the window (pixels from the upper left corner, like the pointer) in units from the stage's middle, y up.</summary>
    public static Vector2 ToStage(Vector2 windowPoint)
    {
        var stage = StagePixels;
        return new Vector2(windowPoint.X - stage.Center.X, Height - windowPoint.Y - stage.Center.Y) / PixelsPerUnit;
    }

    public static Vector2 ToWindow(Vector2 stagePoint)
    {
        var point = stagePoint * PixelsPerUnit + StagePixels.Center;
        return point with { Y = Height - point.Y };
    }
}
