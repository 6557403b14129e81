using System.Numerics;

namespace Engine;

/// <summary>What the pointer did, as told to a handler. The object is used again: copy what you keep.</summary>
public sealed class PointerEvent
{
    /// <summary>Window pixels, from the upper left corner; so are all positions here.</summary>
    public Vector2 Position { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>Since the last event; y grows downwards.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The foremost object under the pointer when it went down.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The foremost object under the pointer now.</summary>
    public SceneObject? Hovered { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>Notches of the wheel; up is positive.</summary>
    public float Wheel { get; internal set; }

    /// <summary>The same sideways; left is positive.</summary>
    public float SideWheel { get; internal set; }

    /// <summary>The world point of that canvas under the pointer.</summary>
    public Vector3 WorldPoint(Canvas canvas) => canvas.FromPointer(Position);
}
