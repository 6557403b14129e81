/*
 * Holds a fixed set of voices and picks one for a new sound. Initialize must run first: until then
 * the pool is empty and GetFreeSource gives null. It also gives null when the voices are all busy
 * and none may be taken over.
 */
using Engine;

namespace Foundation.Ui.Audio;

/// <summary>The voices that music or effects share.</summary>
[Serialized]
public sealed class AudioSourcePool
{
    public AudioSourcePoolType type;
    public int tally = 2;
    public float volume = 1;

    private AudioSourceWrapper[] audioSources = [];

    public IReadOnlyList<AudioSourceWrapper> AudioSources => audioSources;

    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            foreach (var source in audioSources) source.Volume = value;
        }
    }

    public void Initialize(AudioMixer mixer) =>
        audioSources = [.. Enumerable.Range(0, tally).Select(_ => new AudioSourceWrapper(mixer.CreateSource()))];

    /// <summary>One that is silent; else the least important one, or the latest of equal rank. Loops keep theirs.</summary>
    public AudioSourceWrapper? GetFreeSource(AudioSample.PriorityType priority) =>
        Array.Find(audioSources, source => !source.IsPlaying) ?? GetAvailableSourceByLowerPriority(priority);

    private AudioSourceWrapper? GetAvailableSourceByLowerPriority(AudioSample.PriorityType priority)
    {
        AudioSourceWrapper? lower = null, same = null;
        // Only a strictly lower priority replaces the current pick, and once one is found, equal
        // rank no longer counts. For a Medium request, voices playing High, Medium and Low yield
        // the Low one.
        var (lowest, latest) = (priority, 0f);
        foreach (var source in audioSources)
        {
            if (source.IsLoop || source.AudioSample is not { } sample) continue;
            if (sample.priority < lowest) (lower, lowest) = (source, sample.priority);
            else if (lower is null && sample.priority == priority && source.PlayTime > latest) (same, latest) = (source, source.PlayTime);
        }
        return lower ?? same;
    }
}
