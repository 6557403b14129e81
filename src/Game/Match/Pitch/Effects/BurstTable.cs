using Engine;

namespace Game.Match.Pitch;

/// <summary>The bursts that belong to the moments of motions and matches, such as dust where someone lands.</summary>
public sealed class BurstTable : DataAsset
{
    [Serialized] public Dictionary<string, List<Burst>> Moments { get; private set; } = [];
}

[Serialized]
public sealed class Burst
{
    public ParticleKind Kind = null!;
    public BodyPlace At;
}

public enum BodyPlace { Feet, Ball, Head }
