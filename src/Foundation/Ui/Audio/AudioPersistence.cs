/*
 * Keeps the sound-effect and music switches in PersistenceService and holds no copy, so each read
 * asks the store.
 */
using Foundation.Core;

namespace Foundation.Ui.Audio;

/// <summary>The two switches of whoever plays; each stays unwritten until he touches it.</summary>
public sealed class AudioPersistence
{
    private const string SoundEffectsKey = "SoundEffectsEnabled";
    private const string MusicKey = "MusicEnabled";

    public bool SoundFXEnabled
    {
        get => Read(SoundEffectsKey);
        set => Write(SoundEffectsKey, value);
    }

    public bool MusicEnabled
    {
        get => Read(MusicKey);
        set => Write(MusicKey, value);
    }

    /// <summary>
    /// A missing entry and a stored null both read as true; only a stored false switches sound off.
    /// </summary>
    private static bool Read(string key) => PersistenceService.Get(key, defaultValue: (bool?)true) ?? true;

    private static void Write(string key, bool? value) => PersistenceService.Set(key, value);
}
