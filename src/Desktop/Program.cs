using Engine;

namespace Desktop;

internal static class Program
{
    private static int Main(string[] args)
    {
        if (Options.Read(args) is not { } options) return 1;
        using var window = new DesktopWindow("Ten Plus One", options.Width, options.Height);
        using var loop = new GameLoop(window);
        loop.Scenes.Source = new SceneReader();
        loop.Scenes.LoadAsync(options.Scene, LoadMode.Single).Forget();
        window.Run(loop);
        return 0;
    }
}
