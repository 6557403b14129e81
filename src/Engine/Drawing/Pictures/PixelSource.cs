using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A photo or another picture made of pixels, one unit each.</summary>
internal sealed class PixelSource(string name, SKImage image) : PictureSource(name, new Vector2(image.Width, image.Height))
{
    protected override void Draw(SKCanvas canvas, Vector2 area) =>
        canvas.DrawImage(image, SKRect.Create(area.X, area.Y), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
}
