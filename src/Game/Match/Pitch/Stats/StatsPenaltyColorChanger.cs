using Engine;
using Foundation.Ui;

namespace Game.Match.Pitch;

/// <summary>Tells by a colour whether the stat has gone up or down since it was last looked at: a foreign line costs power.</summary>
public sealed class StatsPenaltyColorChanger : Component, IFootballerStatsColorChanger
{
    [Serialized] private GraphicColorTweaker<Color> tweaker = null!;
    [Serialized] private Color normalColor, increaseColor, decreaseColor;

    private float previousStatValue = -1;

    public GraphicColorTweaker ColorTweaker => tweaker;

    public void InitialiseTo(float statValue) => previousStatValue = statValue;

    public void Enable(float currentStatValue)
    {
        tweaker.SetTo(previousStatValue == currentStatValue ? normalColor : previousStatValue < currentStatValue ? increaseColor : decreaseColor);
        tweaker.Enable();
        previousStatValue = currentStatValue;
    }
}
