using Engine;

namespace Game.Packs;

/// <summary>
/// Shows for a moment, while nobody can see the stage, what else will come onto it: drawing something for the first time takes longer than a
/// frame may.
/// </summary>
public sealed class StageRehearsal : Component
{
    /// <summary>Seconds.</summary>
    private const double LongestWait = 1;

    /// <summary>Hidden until their time has come.</summary>
    [Serialized] private List<SceneObject> objects = [];

    public async Task RunAsync()
    {
        PictureBaker.Current.MakeRoom();
        foreach (var each in objects) each.SetActive(true);
        // What lies on a picture is drawn only when the picture is painted.
        await Owner.PreparePicturesAsync(LongestWait);
        await Wait.Frames(2);
        if (!this.Exists()) return;
        foreach (var each in objects) each.SetActive(false);
    }
}
