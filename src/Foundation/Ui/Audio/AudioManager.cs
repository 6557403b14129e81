using Engine;
using Foundation.Core;

namespace Foundation.Ui.Audio;

/// <summary>Plays every sound of the game: two pools of voices, one for music, one for effects, and the player's switches over them.</summary>
public sealed partial class AudioManager : SingletonBehaviour<AudioManager>
{
    [Serialized] private AudioSourcePool musicSources = new() { type = AudioSourcePoolType.Music, tally = 2 };
    [Serialized] private AudioSourcePool soundEffectSources = new() { type = AudioSourcePoolType.SoundEffect, tally = 12 };
    [Serialized] private AudioEventAudioSampleDictionary? sampleDictionary;

    private readonly Dictionary<AudioSourcePoolType, AudioSourcePool> audioSourcePools = [];
    private readonly AudioPersistence audioPersistence = new();

    public AudioEventAudioSampleDictionary SampleDictionary => sampleDictionary!;

    public bool SoundFXEnabled => audioPersistence.SoundFXEnabled;

    public bool MusicEnabled => audioPersistence.MusicEnabled;

    public void PlayEvent(AudioEvent audioEvent) =>
        Play(audioEvent, null, audioEvent.VolumeModifier, null, audioEvent.NormalizedPlaybackPosition);

    /// <summary>Null when the sound is switched off, was heard a moment ago, or finds no voice.</summary>
    /// <param name="scheduledTime">On the sound's own clock.</param>
    public AudioSourceWrapper? Play(
        AudioEvent? audioEvent, int? forceIndex = null, float volumeModifier = 1, double? scheduledTime = null, float normalizedPlaybackPosition = 0) =>
        Play(audioEvent, forceIndex, volumeModifier, scheduledTime, normalizedPlaybackPosition, []);

    /// <param name="chain">Events that led here, each beginning where the one before ends. One that comes up again ends the chain.</param>
    private AudioSourceWrapper? Play(
        AudioEvent? audioEvent, int? forceIndex, float volumeModifier, double? scheduledTime, float normalizedPlaybackPosition, List<AudioEvent> chain)
    {
        if (audioEvent is null) return null;
        if (!SampleDictionary.ContainsKey(audioEvent))
        {
            Core.Debug.LogError($"Cannot find {audioEvent} on the Sample Directory", SampleDictionary);
            return null;
        }
        var sample = SampleDictionary[audioEvent]!;
        var now = (float)Engine.Time.Now;
        if (IsMuted(sample) || now - sample.LastPlayedTime < sample.minimumTriggerIntervalInSeconds) return null;
        sample.LastPlayedTime = now;
        if (PoolOf(sample)?.GetFreeSource(sample.priority) is not { } source) return null;

        source.Play(sample, forceIndex, volumeModifier, scheduledTime, normalizedPlaybackPosition);
        chain.Add(audioEvent);
        if (sample.nextAudioEvent is { } next && next.Exists() && !chain.Contains(next))
            Play(next, null, 1, (scheduledTime ?? GameLoop.Current.Audio.Time) + sample.CurrentClip.Length, normalizedPlaybackPosition, chain);
        return source;
    }

    /// <summary>Null when the sound plays already.</summary>
    public AudioSourceWrapper? PlayUnique(AudioEvent? audioEvent, int? forceIndex = null, float volumeModifier = 1) =>
        audioEvent is null || IsPlaying(audioEvent) ? null : Play(audioEvent, forceIndex, volumeModifier);

    public bool IsPlaying(params ReadOnlySpan<AudioEvent> events)
    {
        foreach (var audioEvent in events)
            foreach (var source in SourcesOf(audioEvent))
                if (source.IsPlaying) return true;
        return false;
    }

    public void Pause(AudioEvent audioEvent)
    {
        foreach (var source in SourcesOf(audioEvent)) source.Pause();
    }

    public void Resume(AudioEvent audioEvent)
    {
        if (SampleDictionary[audioEvent] is not { } sample || IsMuted(sample)) return;
        var source = SourcesOf(audioEvent).FirstOrDefault() ?? PoolOf(sample)?.GetFreeSource(sample.priority);
        source?.Resume(sample);
    }

    public void PauseAll(AudioSourcePoolType poolType)
    {
        foreach (var source in audioSourcePools[poolType].AudioSources) source.Pause();
    }

    public void StopAll(AudioSourcePoolType poolType)
    {
        foreach (var source in audioSourcePools[poolType].AudioSources) source.Stop();
    }

    /// <summary>Gives the sounds of the pool's type their voices; each type has one pool.</summary>
    public void Add(AudioSourcePool pool)
    {
        audioSourcePools.Add(pool.type, pool);
        pool.Initialize(GameLoop.Current.Audio);
    }

    public void SetVolume(AudioSourcePoolType poolType, float volume) => audioSourcePools[poolType].Volume = volume;

    /// <summary>Loops end at once, other effects are heard to their end. What is paused keeps its place.</summary>
    public void SetSoundFXEnabled(bool isEnabled)
    {
        audioPersistence.SoundFXEnabled = isEnabled;
        if (isEnabled) return;
        foreach (var source in soundEffectSources.AudioSources)
            if (source is { IsLoop: true, IsPlaying: true }) source.Stop();
    }

    /// <summary>Music that plays goes on: whoever switches fades it.</summary>
    public void SetMusicEnabled(bool isEnabled) => audioPersistence.MusicEnabled = isEnabled;

    public bool IsMuted(AudioSample? sample) => sample?.poolType switch
    {
        null => true,
        AudioSourcePoolType.SoundEffect => !SoundFXEnabled,
        AudioSourcePoolType.Music => !MusicEnabled,
        _ => false,
    };

    protected override void OnCreated()
    {
        base.OnCreated();
        if (sampleDictionary is null) sampleDictionary = AudioEventAudioSampleDictionary.FromRecipes(AudioEvents.Names);
        else foreach (var sample in sampleDictionary.Entries) sample?.Initialize();
        Add(musicSources);
        Add(soundEffectSources);
    }

    private AudioSourcePool? PoolOf(AudioSample sample) => audioSourcePools.GetValueOrDefault(sample.poolType);

    private IEnumerable<AudioSourceWrapper> SourcesOf(AudioEvent audioEvent) =>
        SampleDictionary[audioEvent] is { } sample && PoolOf(sample) is { } pool ? pool.AudioSources.Where(source => source.SampleKey == audioEvent) : [];
}
