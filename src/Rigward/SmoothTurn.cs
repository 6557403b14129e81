using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>Follows the turns of its parent in its own time: bodies turn, they do not flip.</summary>
public sealed class SmoothTurn : Component
{
    /// <summary>Seconds until it turns at its full speed: whoever is to look elsewhere for a frame only does not twitch.</summary>
    private const float RunUp = 0.1f;

    private Quaternion? shown;
    private float speed;

    [Serialized] public float DegreesPerSecond { get; set; } = 720;

    protected override void OnDeactivated() => shown = null;

    protected override void OnLateFrame()
    {
        var wanted = Transform.Parent!.Rotation;
        speed = MathF.Min(DegreesPerSecond, speed + DegreesPerSecond * Time.Delta / RunUp);
        shown = Rotations.Towards(shown ?? wanted, wanted, speed * Time.Delta);
        if (shown == wanted) speed = 0;
        Transform.Rotation = shown.Value;
    }
}
