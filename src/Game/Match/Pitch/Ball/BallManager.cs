using Engine;
using Foundation.Core;

namespace Game.Match.Pitch;

/// <summary>The way to the ball of the loaded match.</summary>
public sealed class BallManager : SceneSingleton<BallManager>
{
    [Serialized] public Ball Ball { get; private set; } = null!;

    public void SetBallMeshEnabled(bool enabled) => Ball.MeshRenderer.Enabled = enabled;

    public void DisableBallPhysics() => Ball.PhysicsController.TogglePhysics(false);
}
