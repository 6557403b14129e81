/*
 * Ties one engine source to the sample it plays. Play chooses a clip, loads the sample into the
 * source and starts it; Pause and Resume carry the position across. The sample, not the voice,
 * stores the clip index and the paused position, so voices that play the same sample share both.
 */
using Engine;

namespace Foundation.Ui.Audio;

/// <summary>One voice, and what it plays.</summary>
public sealed class AudioSourceWrapper(AudioSource source)
{
    /// <summary>Seconds. Music and crowd come and go; they are not switched on and off.</summary>
    private const float Fade = 0.5f;

    private AudioSample? audioSample;
    private float volume = 1;
    private float volumeModifier = 1;

    /// <summary>Game time of its last start.</summary>
    public float PlayTime { get; private set; }

    public bool IsPlaying => source.IsPlaying;

    /// <summary>
    /// False also while no sample has been loaded.
    /// </summary>
    public bool IsLoop => audioSample?.loop == true;

    public AudioEvent? SampleKey => audioSample?.audioEvent;

    /// <summary>The pool's volume.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            source.Volume = volume * (audioSample?.volume ?? 1);
        }
    }

    public float VolumeModifier
    {
        get => volumeModifier;
        set
        {
            volumeModifier = value;
            if (audioSample is not null) source.Volume = volume * audioSample.volume * volumeModifier;
        }
    }

    public AudioSample? AudioSample
    {
        get => audioSample;
        private set
        {
            audioSample = value!;
            source.Clip = audioSample.CurrentClip;
            source.Loop = audioSample.loop;
            source.Duck = audioSample.duck;
            source.Fade = Fade;
            source.Volume = volume * audioSample.volume;
        }
    }

    /// <param name="position">From 0 to 1.</param>
    /// <param name="scheduledTime">On the mixer's clock; none: at once.</param>
    public void Play(AudioSample sample, int? forceIndex, float volumeModifier, double? scheduledTime, float position)
    {
        // The index must be settled before AudioSample is assigned, because that setter copies
        // CurrentClip into the source.
        if (forceIndex is { } index) sample.CurrentClipIndex = index;
        else sample.TakeNextClip();
        AudioSample = sample;
        source.Time = sample.CurrentClip.Length * position;
        source.Volume = sample.volume * volumeModifier;
        // The draw is centred on 1: with a pitchVariance of 0.2, a draw of 0.75 gives 1 + 0.2 ×
        // 0.25 = 1.05.
        source.Pitch = 1 + sample.pitchVariance * (Chance.Unit() - 0.5f);
        PlayTime = (float)Engine.Time.Now;
        if (scheduledTime is { } time) source.PlayScheduled(time);
        else source.Play();
    }

    public void Pause()
    {
        if (audioSample is not null) audioSample.PlayedTime = source.Time;
        source.Pause();
    }

    public void Resume(AudioSample sample)
    {
        // A voice that still holds the sample goes on from where its source stands. Another one
        // loads the sample first, then takes up the position that Pause saved.
        if (audioSample != sample)
        {
            AudioSample = sample;
            source.Time = sample.PlayedTime;
        }
        if (!source.IsPlaying) source.Play();
    }

    public void Stop() => source.Stop();
}
