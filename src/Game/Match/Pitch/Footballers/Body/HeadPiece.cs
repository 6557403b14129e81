using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>Hair, a beard, a cap: a cover that follows the skull, and what stands out from it.</summary>
[Serialized]
public sealed class HeadPiece
{
    /// <summary>The cover's lower edge at even steps from the front to the back: sines of the height above the head's middle. None: no cover.</summary>
    public List<float> Line = [];

    /// <summary>Its upper edge. None: the cover reaches the crown.</summary>
    public List<float> Top = [];

    /// <summary>The part of each side that it covers, in degrees from the front.</summary>
    public Vector2 Reach = new(0, 180);

    /// <summary>How far its edges are turned to a side, in degrees.</summary>
    public float Parting;

    /// <summary>At the top, the front, the sides and the back.</summary>
    public Vector4 Thickness;

    /// <summary>Height and number of its waves.</summary>
    public Vector2 Bump;
    public float Groove = 0.22f, Swirl = 0.5f;
    public int Grooves = 6;

    /// <summary>The size of the curls all over it.</summary>
    public float Curls;

    /// <summary>The cover is as dark as shaved skin.</summary>
    public bool IsStubble;

    /// <summary>The name of the piece that shows below its edge, such as shaved sides.</summary>
    public string Under = "";

    /// <summary>Narrow braids from the front to the back.</summary>
    public int Braids;
    public List<HeadTuft> Tufts = [];
    public List<HeadBall> Balls = [];
    public List<HeadString> Strings = [];
}

/// <summary>A bent cone; its places are counted from the head's middle.</summary>
[Serialized]
public sealed class HeadTuft
{
    public Vector3 From, To;
    public float Width;
    public bool BothSides;
}

[Serialized]
public sealed class HeadBall
{
    public Vector3 Center, Size;
    public bool BothSides;

    /// <summary>It lies where the way to its centre leaves the skull.</summary>
    public bool OnSkin;

    /// <summary>How far it swings along, 0 to 1.</summary>
    public float Swing;

    /// <summary>Null: like the rest.</summary>
    public BodySlot? Slot;
}

/// <summary>A tail, or the rim of glasses.</summary>
[Serialized]
public sealed class HeadString
{
    /// <summary>Places and radii.</summary>
    public List<Vector4> Points = [];
    public bool BothSides;

    /// <summary>Its breadth, as a part of its depth.</summary>
    public float Wide = 1;

    /// <summary>How far its end swings, 0 to 1; the beginning is fixed.</summary>
    public float Swing;
}
