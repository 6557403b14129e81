using Engine;
using Foundation.Core;

namespace Foundation.Ui.Audio;

public enum AudioSourcePoolType { None, Music, SoundEffect }

/// <summary>The clips of a sound and the rules for playing them.</summary>
public sealed class AudioSample : DataAsset, IInspectorDictionaryEntry<AudioEvent>
{
    public enum PriorityType { Low, Medium, High }

    [Serialized] public AudioEvent audioEvent = null!;

    /// <summary>Begins when this sound's clip ends.</summary>
    [Serialized] public AudioEvent? nextAudioEvent;

    [Serialized] public AudioSourcePoolType poolType = AudioSourcePoolType.SoundEffect;
    [Serialized] public AudioClip[] clips = [];
    [Serialized] public bool loop;

    /// <summary>The next clip is drawn, not taken in turn.</summary>
    [Serialized] public bool randomize;

    [Serialized] public float volume = 0.8f;
    [Serialized] public PriorityType priority;
    [Serialized] public float minimumTriggerIntervalInSeconds;
    [Serialized] public float pitchVariance;

    /// <summary>Decibels by which it lowers music and crowd.</summary>
    [Serialized] public float duck;

    public int CurrentClipIndex { get; set; }

    /// <summary>When it was last asked for and allowed.</summary>
    public float LastPlayedTime { get; set; }

    /// <summary>Where the last pause left it.</summary>
    public float PlayedTime { get; set; }

    public AudioEvent Key => audioEvent;

    public AudioClip CurrentClip => clips[CurrentClipIndex];

    public void SetAudioEvent(AudioEvent value) => audioEvent = value;

    public void SetClips(params AudioClip[] value) => clips = value;

    public void AddClip(AudioClip clip) => clips = [.. clips, clip];

    public void Initialize()
    {
        CurrentClipIndex = Chance.Below(clips.Length);
        LastPlayedTime = float.MinValue;
        PlayedTime = 0;
    }

    public void TakeNextClip()
    {
        var next = randomize ? Chance.Below(clips.Length) : CurrentClipIndex + 1;
        CurrentClipIndex = next < clips.Length ? next : 0;
    }
}
