using Engine;

namespace Desktop;

internal static class Program
{
    private static int Main(string[] args)
    {
        if (Options.Read(args) is not { } options) return 1;
        using var window = new DesktopWindow("Ten Plus One", options.Width, options.Height);
        using var loop = new GameLoop(window);
        if (loop.Assets.Load<Picture>("pictures/icons#i-ball").Result is { } icon) window.SetIcon(icon);
        RenderPipeline.Current.Surroundings = loop.Assets.Load<Picture>("pictures/scenery/surroundings").Result;
        loop.Scenes.LoadAsync(options.Scene, LoadMode.Single).Forget();
        if (options.PictureFile is { } file) SavePicture(window, file).Forget();
        window.Run(loop);
        return 0;
    }

    private static async Task SavePicture(DesktopWindow window, string file)
    {
        await Wait.Seconds(0.5f);
        await Wait.Until(() => PictureBaker.Current.Pending == 0);
        await window.SaveScreenshotAsync(file);
        Engine.App.Quit();
    }
}
