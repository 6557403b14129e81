using Engine;

namespace Game.Match.Pitch;

/// <summary>The way to the ball of the loaded match.</summary>
public sealed class BallManager : Component
{
    private static BallManager? instance;

    [Serialized] public Ball Ball { get; private set; } = null!;

    /// <summary>Null when no loaded scene has one.</summary>
    public static BallManager? Instance => instance.Exists() ? instance : instance = GameLoop.Current.Scenes.FindFirst<BallManager>();

    public void SetBallMeshEnabled(bool enabled) => Ball.MeshRenderer.Enabled = enabled;

    public void DisableBallPhysics() => Ball.PhysicsController.TogglePhysics(false);

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }
}
