/*
 * Resolves a sound's file name to the AudioEvent that the AudioManager's dictionary already holds,
 * without opening the file; a name that is not in there ends in a FormatException.
 */
using Engine;

namespace Foundation.Ui.Audio;

/// <summary>Lets content name a sound by its recipe, such as "sounds/goalscoredevent".</summary>
internal sealed class AudioEventReader : IAssetReader
{
    public Type Type => typeof(AudioEvent);
    public IReadOnlyList<string> Endings { get; } = [".json"];

    public object Read(string key, string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        return AudioManager.Instance.SampleDictionary.Entries.FirstOrDefault(sample => sample?.audioEvent.Name == name)?.audioEvent
            ?? throw new FormatException($"\"{key}\" is no sound of the game.");
    }
}
