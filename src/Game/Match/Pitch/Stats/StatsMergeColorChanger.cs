/*
 * Switches its colour tweaker on at each Enable, whatever the stat's value, and remembers nothing
 * between calls.
 */
using Engine;
using Foundation.Ui;

namespace Game.Match.Pitch;

/// <summary>He has won a star.</summary>
public sealed class StatsMergeColorChanger : Component, IFootballerStatsColorChanger
{
    [Serialized] public GraphicColorTweaker ColorTweaker { get; private set; } = null!;

    public void InitialiseTo(float statValue) { }

    public void Enable(float currentStatValue) => ColorTweaker.Enable();
}
