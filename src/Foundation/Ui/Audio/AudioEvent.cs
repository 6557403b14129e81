using Engine;

namespace Foundation.Ui.Audio;

/// <summary>Names a sound. Two of the same name are the same sound.</summary>
public sealed class AudioEvent : DataAsset, IEquatable<AudioEvent>
{
    /// <summary>Both hold for the next start only.</summary>
    public float VolumeModifier { get; private set; }

    /// <summary>Where in the clip to begin, from 0 to 1.</summary>
    public float NormalizedPlaybackPosition { get; private set; }

    public bool IsPlaying => AudioManager.Instance is { } manager && manager.IsPlaying(this);

    public void Trigger(float volumeModifier = 1, float normalizedPlaybackPosition = 0)
    {
        VolumeModifier = volumeModifier;
        NormalizedPlaybackPosition = normalizedPlaybackPosition;
        AudioManager.Instance?.PlayEvent(this);
    }

    /// <summary>Keeps the place, as a pause does.</summary>
    public void Stop() => AudioManager.Instance?.Pause(this);

    public void Pause() => AudioManager.Instance?.Pause(this);

    public bool Equals(AudioEvent? other) => other is not null && other.Name == Name;

    public override bool Equals(object? obj) => Equals(obj as AudioEvent);

    public override int GetHashCode() => Name.GetHashCode(StringComparison.Ordinal);
}

public static class AudioExtensions
{
    public static void TriggerIfNotPlaying(this AudioEvent audioEvent, float volumeModifier = 1, float normalizedPlaybackPosition = 0)
    {
        if (!audioEvent.IsPlaying) audioEvent.Trigger(volumeModifier, normalizedPlaybackPosition);
    }

    public static void StopIfPlaying(this AudioEvent audioEvent)
    {
        if (audioEvent.IsPlaying) audioEvent.Stop();
    }
}
