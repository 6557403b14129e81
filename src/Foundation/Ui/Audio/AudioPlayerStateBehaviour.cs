/*
 * Triggers an audio event when the animator enters the state and, with forceStopAtExit set, pauses
 * that event when the state is left.
 */
using Engine;

namespace Foundation.Ui.Audio;

/// <summary>Lets a state of an animator be heard.</summary>
public sealed class AudioPlayerStateBehaviour : AnimatorStateBehaviour
{
    public AudioEvent audioEvent = null!;
    public bool forceStopAtExit;

    protected override void OnStateEnter(Animator animator) => audioEvent.Trigger(1, 0);

    protected override void OnStateExit(Animator animator)
    {
        if (forceStopAtExit) audioEvent.Pause();
    }
}
