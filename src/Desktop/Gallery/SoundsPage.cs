/*
 * Makes a button for each AudioSample in the AudioManager's dictionary by duplicating a hidden
 * one, and empties the music and sound effect pools when the page goes.
 */
using Engine;
using Foundation.Ui.Audio;

namespace Desktop;

/// <summary>A button for every sound. A loop stops when it is pressed again.</summary>
public sealed class SoundsPage : Component
{
    [Serialized] private Button button = null!;

    protected override void OnCreated()
    {
        button.Owner.SetActive(false);
        foreach (var sample in AudioManager.Instance.SampleDictionary.Entries.OfType<AudioSample>()) Add(sample);
    }

    protected override void OnDestroyed()
    {
        if (!GameLoop.IsRunning) return;
        AudioManager.Instance.StopAll(AudioSourcePoolType.Music);
        AudioManager.Instance.StopAll(AudioSourcePoolType.SoundEffect);
    }

    private void Add(AudioSample sample)
    {
        var added = button.Owner.Duplicate();
        added.SetActive(true);
        // Cuts five characters off the end without looking at them: "KickEvent" shows as "Kick",
        // and a name shorter than five would throw.
        added.GetComponent<ButtonFace>()!.Text = sample.Name[..^"event".Length];
        added.GetComponent<Button>()!.Clicked += () =>
        {
            // Only a loop is toggled. Another sample triggers again even while it still plays.
            if (sample.loop && sample.audioEvent!.IsPlaying) sample.audioEvent.Stop();
            else sample.audioEvent!.Trigger(1, 0);
        };
    }
}
