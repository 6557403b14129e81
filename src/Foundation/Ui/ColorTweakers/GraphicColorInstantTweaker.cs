/*
 * Swaps the graphic's colour in one step: Enable shows toColor, Disable the recorded FromColor,
 * and without a graphic neither does anything.
 */
using Engine;

namespace Foundation.Ui;

public sealed class GraphicColorInstantTweaker : GraphicColorTweaker<Color>
{
    [Serialized] private Color toColor;

    public override void SetTo(Color toValue) => toColor = toValue;

    public override void Enable() => Show(toColor);

    public override void Disable() => Show(FromColor);

    private void Show(Color color)
    {
        if (TargetGraphic is not null) TargetGraphic.Color = color;
    }
}
