using Engine;
using Game.Match.Board;

namespace Game.Match.Pitch;

/// <summary>Lets the ball on the centre spot sparkle while a round is being prepared, in every kind of match.</summary>
[Requires(typeof(ParticleEffect))]
public sealed class BallStartIndicator : Component
{
    private ParticleEffect particleSystem = null!;
    private bool sparkles;

    protected override void OnCreated() => particleSystem = GetComponent<ParticleEffect>()!;

    protected override void OnFrame()
    {
        var isPreparation = StadiumManager.Instance.Stadium is { NodeController.IsBeingPrepared: true };
        if (isPreparation == sparkles) return;
        sparkles = isPreparation;
        if (sparkles) particleSystem.Play();
        else particleSystem.Stop();
    }
}
