/*
 * Subscribes to the director's animation events while it lives, and triggers the sound that
 * belongs to each. Moments that SoundOf maps to null stay silent, and so does a keeper's pass.
 */
using Engine;
using Foundation.Ui.Audio;
using Rigward;

namespace Game.Match.Playback;

/// <summary>The sounds of the pitch, in the moments in which the footballers' motions reach them.</summary>
public sealed class GameplayAnimationAudio : Component
{
    /// <summary>
    /// The director has to exist by now, as its Instance is used unchecked.
    /// </summary>
    protected override void OnStarted() => PuppetsMaster.Instance!.OnEventUpdate += Play;

    protected override void OnDestroyed()
    {
        // When the scene is torn down the director may be gone first, and then there is nothing to
        // unsubscribe from.
        if (PuppetsMaster.Instance is { } director) director.OnEventUpdate -= Play;
    }

    private static void Play(Puppet puppet, AnimationEvent moment) => SoundOf(puppet, moment)?.Trigger(1, 0);

    private static AudioEvent? SoundOf(Puppet puppet, AnimationEvent moment) => moment switch
    {
        AnimationEvent.Shoot => AudioEvents.goalshootevent,
        AnimationEvent.Goal => AudioEvents.goalscoredevent,
        AnimationEvent.Save => AudioEvents.goalmissevent,
        // A keeper throws it.
        AnimationEvent.Pass => puppet.FieldPosition == FieldPosition.GoalKeeper ? null : AudioEvents.ballkickevent,
        AnimationEvent.StealMiss => AudioEvents.gameplayfootballerslideevent,
        AnimationEvent.LoseBall => AudioEvents.gameplayfootballerfallevent,
        _ => null,
    };
}
