using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>The parts of a body that are coloured on their own, in the order in which the shader counts them.</summary>
public enum BodySlot { Skin, Face, Shirt, Sleeves, Shorts, Socks, Shoes, Trim, Hair, Gloves }

/// <summary>What footballers' meshes are built from. Lengths are those of a body 1.6 high that looks along z, its left side at +x.</summary>
public sealed class BodyShape : DataAsset
{
    [Serialized] public Skeleton Skeleton { get; private set; } = null!;
    [Serialized] public List<BodyPart> Parts { get; private set; } = [];
    [Serialized] public HeadSurface Head { get; private set; } = new();
    [Serialized] public Dictionary<string, HeadShape> Heads { get; private set; } = [];

    /// <summary>Any other name means bald.</summary>
    [Serialized] public Dictionary<string, HairShape> Hairs { get; private set; } = [];
}

/// <summary>A skin over rings along one axis.</summary>
[Serialized]
public sealed class BodyPart
{
    public string Name = "";
    public BodySlot Slot;
    public string Joint = "";
    public int Segments;

    /// <summary>Shoes lie, all others stand.</summary>
    public bool AlongZ;

    /// <summary>Described for the left side, built for both.</summary>
    public bool BothSides;
    public bool ClosedAtStart, ClosedAtEnd;
    public List<BodyRing> Rings = [];
}

[Serialized]
public sealed class BodyRing
{
    /// <summary>Its place on the axis.</summary>
    public float At;

    /// <summary>On the two other axes.</summary>
    public Vector2 Center, Half;

    /// <summary>2 for an ellipse, 4 for nearly a box.</summary>
    public float Roundness = 2;

    /// <summary>A second joint that moves the ring, and its part in that.</summary>
    public string? Other;
    public float Share;
}

[Serialized]
public sealed class HeadSurface
{
    public Vector3 Center, Size;
    public int Segments, Rows;
    public float Power;
}

[Serialized]
public sealed class HeadShape
{
    public float Wide, Jaw, Chin, Nose, Ear;
}

[Serialized]
public sealed class HairShape
{
    /// <summary>Its lower edge at even steps from the front to the back: sines of the height above the head's middle.</summary>
    public List<float> Line = [];

    /// <summary>At the top, the front, the sides and the back.</summary>
    public Vector4 Thickness;

    /// <summary>Height and number of its waves.</summary>
    public Vector2 Bump;

    /// <summary>Half width of the crest of a mohawk.</summary>
    public float Ridge;
    public float Groove = 0.22f, Swirl = 0.5f;
    public List<HairTuft> Tufts = [];
    public HairBall? Bun, Band;

    /// <summary>Rings of a tail: height, depth, radius.</summary>
    public List<Vector3> Tail = [];
}

[Serialized]
public sealed class HairTuft
{
    public Vector3 From, To;
    public float Width;
}

[Serialized]
public sealed class HairBall
{
    public Vector3 Center, Size;
}
