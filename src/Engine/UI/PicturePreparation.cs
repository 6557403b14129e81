namespace Engine;

/// <summary>Lets pictures be painted before they are seen.</summary>
public static class PicturePreparation
{
    /// <summary>For parts that show at the player's next touch.</summary>
    public static void PreparePictures(this SceneObject hidden)
    {
        foreach (var image in hidden.GetComponentsInChildren<Image>(includeInactive: true)) image.PictureReady();
    }

    /// <summary>Ends when everything that will show at first can be shown, or the time is up. At once without a window.</summary>
    /// <param name="seconds">Of real time.</param>
    public static async Task PreparePicturesAsync(this SceneObject thing, double seconds)
    {
        if (!Gpu.IsReady) return;
        // By then the layouts have given all images their sizes.
        await Wait.NextFrame();
        // What lies off the stage, in a list, is painted after the rest and keeps nobody waiting.
        var images = thing.GetComponentsInChildren<Image>().ToLookup(static image => image.RectTransform.IsNearStage);
        var ready = Task.WhenAll(images[true].Select(static image => image.PictureReady()).ToArray());
        foreach (var image in images[false]) _ = image.PictureReady();
        var latest = Time.RealNow + seconds;
        await Wait.Until(() => ready.IsCompleted || Time.RealNow >= latest);
    }
}
