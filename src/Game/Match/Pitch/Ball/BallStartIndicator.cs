using Engine;
using Engine.Container;
using Foundation.Core;
using Game.Match.Phases;

namespace Game.Match.Pitch;

/// <summary>Lets the ball on the centre spot sparkle while a round is being prepared.</summary>
[Requires(typeof(ParticleEffect))]
public sealed class BallStartIndicator : Component
{
    private static readonly Type[] statesToListen = [typeof(PvPPreparationState)];

    /// <summary>Null in scenes without states.</summary>
    [Inject] private ZoStatesManager? statesManager;

    private ParticleEffect particleSystem = null!;

    protected override void OnCreated() => particleSystem = GetComponent<ParticleEffect>()!;

    protected override void OnStarted()
    {
        particleSystem.Stop();
        foreach (var state in statesToListen)
        {
            statesManager?.AddEnterEventListener(state, Play);
            statesManager?.AddExitEventListener(state, Stop);
        }
    }

    protected override void OnDestroyed()
    {
        foreach (var state in statesToListen)
        {
            statesManager?.RemoveEnterEventListener(state, Play);
            statesManager?.RemoveExitEventListener(state, Stop);
        }
    }

    private void Play(StateEventArgs arguments, ZoStatesManager manager) => particleSystem.Play();

    private void Stop(StateEventArgs arguments, ZoStatesManager manager) => particleSystem.Stop();
}
