using Engine;

namespace Game.Packs;

/// <summary>
/// Shows for a moment, while nobody can see the stage, what else will come onto it: drawing something for the first time takes longer than a
/// frame may.
/// </summary>
public sealed class StageRehearsal : Component
{
    /// <summary>Hidden until their time has come.</summary>
    [Serialized] private List<SceneObject> objects = [];

    public async Task RunAsync()
    {
        PictureBaker.Current.MakeRoom();
        foreach (var each in objects) each.SetActive(true);
        await Wait.Frames(2);
        if (!this.Exists()) return;
        foreach (var each in objects) each.SetActive(false);
    }
}
