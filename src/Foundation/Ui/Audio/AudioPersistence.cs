using Foundation.Core;

namespace Foundation.Ui.Audio;

/// <summary>The player's two switches; each stays unwritten until he touches it.</summary>
public sealed class AudioPersistence
{
    private const string SoundEffectsKey = "SoundEffectsEnabled";
    private const string MusicKey = "MusicEnabled";

    private bool? soundEffectsEnabled;
    private bool? musicEnabled;

    public bool SoundFXEnabled
    {
        get => soundEffectsEnabled ?? Read(SoundEffectsKey);
        set => Write(SoundEffectsKey, soundEffectsEnabled = value);
    }

    public bool MusicEnabled
    {
        get => musicEnabled ?? Read(MusicKey);
        set => Write(MusicKey, musicEnabled = value);
    }

    private static bool Read(string key) => PersistenceService.Get(key, defaultValue: (bool?)true) ?? true;

    private static void Write(string key, bool? value) => PersistenceService.Set(key, value);
}
