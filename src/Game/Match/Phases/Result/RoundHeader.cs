using Engine;

namespace Game.Match.Phases;

/// <summary>What a round ended with.</summary>
public enum RoundHeader { Goal, Conceded, Missed, Draw }

/// <summary>The word for it, and the band that carries the word through the picture.</summary>
[Serialized]
public sealed class RoundHeaderLook
{
    /// <summary>The key of its text.</summary>
    public string Key = "";

    public Picture Band = null!, Icon = null!;
    public ParticleGraphic? Confetti;
}
