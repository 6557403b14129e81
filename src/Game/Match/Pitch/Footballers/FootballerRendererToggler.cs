using Engine;
using Rigward;

namespace Game.Match.Pitch;

/// <summary>Hides a footballer who stands before the camera, and the ball with him while he has it.</summary>
public sealed class FootballerRendererToggler : Component
{
    [Serialized] private SceneObject[] renderers = [];
    [Serialized] private Puppet puppet = null!;

    public bool IsRendered { get; private set; } = true;

    public void EnableRender() => SetActive(true);

    public void DisableRender() => SetActive(false);

    private void SetActive(bool active)
    {
        IsRendered = active;
        foreach (var renderer in renderers) renderer.SetActive(active);
        if (puppet.AnimatorController.HasBall) BallManager.Instance?.SetBallMeshEnabled(active);
    }
}
