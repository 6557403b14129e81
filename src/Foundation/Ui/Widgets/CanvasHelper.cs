/*
 * Compares the safe area with the last one applied in each frame, and moves the panel's anchors
 * only when it has changed.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>Keeps a panel inside the part of the screen that nothing covers.</summary>
[Requires(typeof(Canvas))]
public sealed class CanvasHelper : Component
{
    [Serialized] private RectTransform? safeAreaTransform;

    private Canvas canvas = null!;
    private Rect lastSafeArea;

    protected override void OnCreated() => canvas = GetComponent<Canvas>()!;

    protected override void OnFrame()
    {
        if (lastSafeArea != SafeArea.Rect) ApplySafeArea();
    }

    private void ApplySafeArea()
    {
        lastSafeArea = SafeArea.Rect;
        if (safeAreaTransform is null) return;
        var size = canvas.PixelRect.Size;
        // Anchors are fractions of the canvas: on one 2000 pixels high, a safe area from 100 to
        // 1900 gives 0.05 and 0.95.
        safeAreaTransform.AnchorMin = lastSafeArea.Min / size;
        safeAreaTransform.AnchorMax = lastSafeArea.Max / size;
    }
}
