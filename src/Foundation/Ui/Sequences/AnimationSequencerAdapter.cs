using Engine;

namespace Foundation.Ui;

/// <summary>Plays a sequence once until it is rewound, however often it is asked to.</summary>
public class AnimationSequencerAdapter : Component
{
    [Serialized] private AnimationSequencer animationSequencerController = null!;

    /// <summary>Stays true when the sequence has ended by itself.</summary>
    private bool isPlaying;

    public virtual bool IsPlaying() => isPlaying;

    public virtual void Play()
    {
        if (isPlaying) return;
        isPlaying = true;
        animationSequencerController.Play();
    }

    public virtual void Rewind()
    {
        if (!isPlaying) return;
        isPlaying = false;
        animationSequencerController.Rewind();
    }

    public virtual void RewindWithDelay(int delayInMilliSeconds) => RewindAfter(delayInMilliSeconds / 1000.0).Forget();

    private async Task RewindAfter(double seconds)
    {
        await Wait.Seconds(seconds);
        Rewind();
    }
}
