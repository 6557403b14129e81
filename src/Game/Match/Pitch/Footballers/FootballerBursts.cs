/*
 * Listens to the Animator above it while active, and plays the bursts that the pitch's table lists
 * for each clip event.
 */
using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>Lets grass, dust and sweat fly at the moments of a footballer's motions.</summary>
public sealed class FootballerBursts : Component
{
    private static readonly Vector3 Head = new(0, 1.45f, 0);

    private Animator? animator;

    [Serialized] public Transform? BallBone { get; private set; }

    protected override void OnActivated()
    {
        // Kept in the field, so that deactivation unsubscribes from the same animator.
        animator = Owner.GetComponentInParent<Animator>();
        if (animator is not null) animator.ClipEvent += React;
    }

    protected override void OnDeactivated()
    {
        if (animator is not null) animator.ClipEvent -= React;
    }

    private void React(string moment)
    {
        // Without a PitchBursts, or for a moment that the table does not know, nothing plays.
        if (PitchBursts.Instance is not { } pitch || !pitch.Table.Moments.TryGetValue(moment, out var bursts)) return;
        foreach (var burst in bursts) pitch.Play(burst.Kind, PlaceOf(burst.At));
    }

    /// <summary>
    /// A ball place without a BallBone falls back to the footballer's own position.
    /// </summary>
    private Vector3 PlaceOf(BodyPlace place) => place switch
    {
        BodyPlace.Ball when BallBone is not null => BallBone.Position,
        BodyPlace.Head => Transform.ToWorld(Head),
        _ => Transform.Position,
    };
}
