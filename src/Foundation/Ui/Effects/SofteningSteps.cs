/*
 * Softens a picture by blitting it down a chain of temporary targets, each half the size of the
 * one before, and back up the same chain into the picture.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>Makes a picture smaller step by step and large again: each step softens it.</summary>
internal sealed class SofteningSteps(Material material, int downScalePass, int upScalePass)
{
    private const int SmallestSide = 4;

    private readonly List<RenderTarget> levels = [];

    /// <param name="picture">Gets the result.</param>
    public void Soften(RenderContext context, RenderTarget picture, int steps)
    {
        levels.Clear();
        levels.Add(picture);
        // A 20x10 picture with three steps gives 10x5, then 5x2, and stops there because 2 is
        // below SmallestSide.
        for (var i = 0; i < steps && levels[i] is { Width: >= SmallestSide, Height: >= SmallestSide } larger; i++)
        {
            levels.Add(context.GetTemporary(larger.Width / 2, larger.Height / 2));
            context.Blit(larger, levels[i + 1], material, downScalePass);
        }
        // Stops above index 0, which is the caller's picture and not a temporary to release.
        for (var i = levels.Count - 1; i > 0; i--)
        {
            context.Blit(levels[i], levels[i - 1], material, upScalePass);
            context.Release(levels[i]);
        }
    }
}
