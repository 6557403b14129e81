using System.Numerics;

namespace Engine;

/// <summary>What a burst of small grains looks like. Pairs are a lowest and a highest value; lengths count in the space of whoever shows it.</summary>
public sealed class ParticleKind : DataAsset
{
    [Serialized] public int Count { get; set; } = 10;

    /// <summary>Seconds that a grain lives.</summary>
    [Serialized] public Vector2 Life { get; set; } = new(0.4f, 0.8f);

    /// <summary>Speed away from the middle.</summary>
    [Serialized] public Vector2 Out { get; set; }

    /// <summary>Speed upwards.</summary>
    [Serialized] public Vector2 Up { get; set; }

    /// <summary>Gravity.</summary>
    [Serialized] public float Pull { get; set; }

    /// <summary>How soon the air takes the speed away; 0 for none.</summary>
    [Serialized] public float Drag { get; set; }

    /// <summary>A grain's size at its beginning and at its end.</summary>
    [Serialized] public Vector2 Size { get; set; } = new(0.2f, 0.2f);

    [Serialized] public float Alpha { get; set; } = 1;

    /// <summary>White, to be tinted; none for paper.</summary>
    [Serialized] public Picture? Shape { get; set; }

    /// <summary>Grains tumble through the air like confetti.</summary>
    [Serialized] public bool Tumbles { get; set; }

    /// <summary>Grains turn while they face the viewer.</summary>
    [Serialized] public bool Turns { get; set; }

    /// <summary>New grains follow those that have gone, until the effect is stopped.</summary>
    [Serialized] public bool Loops { get; set; }

    [Serialized] public List<Color> Colors { get; set; } = [Color.White];

    /// <summary>Seconds until the last grain of a burst has gone.</summary>
    public float Duration => Life.Y;
}
