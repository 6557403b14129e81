using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>The parts of a body that are coloured on their own, in the order in which the shader counts them.</summary>
public enum BodySlot { Skin, Face, Shirt, Sleeves, Shorts, Socks, Shoes, Trim, Hair, Gloves, Stubble, Worn }

/// <summary>What footballers' meshes are built from. Lengths are those of a body 1.6 high that looks along z, its left side at +x.</summary>
public sealed class BodyShape : DataAsset
{
    [Serialized] public Skeleton Skeleton { get; private set; } = null!;
    [Serialized] public List<BodyPart> Parts { get; private set; } = [];
    [Serialized] public HeadSurface Head { get; private set; } = new();
    [Serialized] public Dictionary<string, HeadShape> Heads { get; private set; } = [];

    /// <summary>What lies on the heads. Any other name means nothing.</summary>
    [Serialized] public Dictionary<string, HeadPiece> Beards { get; private set; } = [];
    [Serialized] public Dictionary<string, HeadPiece> Hairs { get; private set; } = [];

    /// <summary>Hair that hangs or stands behind the rest.</summary>
    [Serialized] public Dictionary<string, HeadPiece> Behinds { get; private set; } = [];
    [Serialized] public Dictionary<string, HeadPiece> Worn { get; private set; } = [];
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
