using Foundation.Ui;

namespace Game.Match.Pitch;

/// <summary>Lets a stat's badge answer to something by its colours.</summary>
public interface IFootballerStatsColorChanger
{
    GraphicColorTweaker ColorTweaker { get; }

    /// <summary>The badge has got a stat of this value.</summary>
    void InitialiseTo(float statValue);

    void Enable(float currentStatValue);
}
