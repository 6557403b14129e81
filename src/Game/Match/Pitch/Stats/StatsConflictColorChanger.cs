using Engine;
using Foundation.Ui;

namespace Game.Match.Pitch;

/// <summary>A stat flashes when it decides a duel, and steps back while others count.</summary>
public sealed class StatsConflictColorChanger : Component, IFootballerStatsColorChanger
{
    /// <summary>The dash stands in place of a stat that is spent.</summary>
    [Serialized] private GraphicColorTweaker colorBlinkerForDash = null!;
    [Serialized] private GraphicTweenValue textDimTweaker = null!, backgroundColorTweaker = null!, dimTweakerForDash = null!;

    [Serialized] public GraphicColorTweaker ColorTweaker { get; private set; } = null!;

    public bool IsDimmed { get; private set; }

    private ReadOnlySpan<GraphicTweenValue> DimTweakers => new[] { backgroundColorTweaker, textDimTweaker, dimTweakerForDash };

    public void InitialiseTo(float statValue) { }

    public void Enable(float currentStatValue)
    {
        ColorTweaker.Enable();
        colorBlinkerForDash.Enable();
    }

    public void DimStat()
    {
        if (IsDimmed) return;
        IsDimmed = true;
        foreach (var tweaker in DimTweakers)
        {
            // The number may have taken on another colour since. On its way back from being dimmed it has none of its own.
            if (!tweaker.IsMoving) tweaker.ResetFromColor();
            tweaker.Enable();
        }
    }

    public void StopDim()
    {
        if (!IsDimmed) return;
        IsDimmed = false;
        foreach (var tweaker in DimTweakers) tweaker.Disable();
    }
}
