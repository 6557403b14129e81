using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>A stadium as designers write it: its light and sky, its grass, and the parts that stand around the pitch.</summary>
public sealed class StadiumShape : DataAsset
{
    [Serialized] public SkyColors Sky { get; private set; } = new();
    [Serialized] public StadiumLight Light { get; private set; } = new();

    /// <summary>The two colours of the mown bands, or of the stones.</summary>
    [Serialized] public List<Color> Grass { get; private set; } = [];

    /// <summary>Width and length of the stones of a paved pitch; none on grass.</summary>
    [Serialized] public Vector2 Stones { get; private set; }

    [Serialized] public Haze Haze { get; private set; } = new();
    [Serialized] public List<StadiumPart> Parts { get; private set; } = [];
}

[Serialized]
public sealed class SkyColors
{
    public Color Top, Low, Cloud;

    /// <summary>How much is seen of them, 0 to 1.</summary>
    public float Clouds, Stars;
}

[Serialized]
public sealed class StadiumLight
{
    /// <summary>Towards the sun. It comes from the camera's side, so that faces are lit.</summary>
    public Vector3 Direction = Vector3.UnitY;

    /// <summary>Sun, what comes from above and from the grass, and the rim around bodies.</summary>
    public LightColor Sun = new(), Sky = new(), Ground = new(), Rim = new();
}

[Serialized]
public sealed class LightColor
{
    public Color Color;
    public float Strength = 1;

    public Vector3 Linear => Color.ToLinear() * Strength;
}

/// <summary>The colour that far things take on, between two distances behind the pitch's middle.</summary>
[Serialized]
public sealed class Haze
{
    public Color Color;
    public float From, To;
}

public enum PitchSide { Far, Left, Right }

/// <summary>Something that stands around the pitch.</summary>
[Serialized]
public abstract class StadiumPart
{
    internal abstract void Build(StadiumBuilder stadium);
}
