using System.Runtime.InteropServices;
using Engine;
using Foundation.Core;
using System.Security.Cryptography;

namespace Desktop;

internal static class Program
{
    private static int Main(string[] args)
    {
        if (Options.Read(args) is not { } options) return args is ["--help"] ? 0 : 1;
        if (!DesktopWindow.CanOpen)
        {
            Console.Error.WriteLine("There is no screen to open a window on.");
            return 1;
        }
        Engine.App.Locale = DeviceLocale.Read();
        if (options.Scene != GameRun.FirstScene) return Run(options, null);
        using var game = GameRun.Prepare(options);
        return game is null ? 1 : Run(options, game);
    }

    /// <param name="game">Null for scenes that need no server: the developers' own.</param>
    private static int Run(Options options, GameRun? game)
    {
        using var window = new DesktopWindow("Ten Plus One", options.Width, options.Height);
        using var loop = new GameLoop(window) { Chance = new Random(RandomNumberGenerator.GetInt32(int.MaxValue)) };
        // As if the window was closed: everything is saved first.
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitGently);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitGently);
        if (loop.Assets.Load<Picture>("pictures/icons#i-ball").Result is { } icon) window.SetIconAsync(icon).Forget();
        RenderPipeline.Current.Surroundings = loop.Assets.Load<Picture>("pictures/scenery/surroundings").Result;
        (game?.BeginAsync(loop) ?? loop.Scenes.LoadAsync(options.Scene, LoadMode.Single)).Forget();
        if (Debug.IsDebugBuild) DebugPanel.Add();
        if (options.PictureFile is { } file) SavePicture(window, file).Forget();
        window.Run(loop);
        return 0;
    }

    private static void QuitGently(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Engine.App.Quit();
    }

    private static async Task SavePicture(DesktopWindow window, string file)
    {
        await Wait.Seconds(0.5f);
        await Wait.Until(() => PictureBaker.Current.Pending == 0);
        await window.SaveScreenshotAsync(file);
        Engine.App.Quit();
    }
}
