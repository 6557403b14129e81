using Engine;

namespace Game.Match.Phases;

/// <summary>Lies beside the name of the player who has the first touch.</summary>
public sealed class ScoreBoardStartIndicatorView : Component
{
    [Serialized] private ParticleGraphic startIndicator = null!;
    [Serialized] private SceneObject ball = null!;

    public void ToggleIndicator(bool active)
    {
        ball.SetActive(active);
        if (active) startIndicator.Play();
        else startIndicator.Stop();
    }
}
