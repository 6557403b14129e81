using Engine;

namespace Foundation.Ui;

/// <summary>Switches every tweaker of its object and below it: a whole card at once.</summary>
public sealed class GraphicColorTweakerController : Component
{
    private GraphicColorTweaker[] colorTweakers = [];

    public void Initialise()
    {
        colorTweakers = [.. Owner.GetComponentsInChildren<GraphicColorTweaker>(includeInactive: true)];
        foreach (var tweaker in colorTweakers) tweaker.ResetFromColor();
    }

    public void Enable()
    {
        foreach (var tweaker in colorTweakers) tweaker.Enable();
    }

    public void Disable()
    {
        foreach (var tweaker in colorTweakers) tweaker.Disable();
    }
}
