using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>Follows the turns of its parent in its own time: bodies turn, they do not flip.</summary>
public sealed class SmoothTurn : Component
{
    private Quaternion? shown;

    [Serialized] public float DegreesPerSecond { get; set; } = 720;

    protected override void OnDeactivated() => shown = null;

    protected override void OnLateFrame()
    {
        var wanted = Transform.Parent!.Rotation;
        shown = Rotations.Towards(shown ?? wanted, wanted, DegreesPerSecond * Time.Delta);
        Transform.Rotation = shown.Value;
    }
}
