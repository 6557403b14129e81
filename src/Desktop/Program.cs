/*
 * Starts the program and gives its exit code. Main reads the options and chooses one of three
 * beginnings: a developer's scene, a prepared game, or a message that tells why the game can't
 * start. Each goes through Run, which opens the window, starts the beginning and stays in the
 * window's loop until the program quits. Signals from the system and a finished screenshot quit it
 * the same way, by App.Quit.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Engine;
using Foundation.Core;

namespace Desktop;

internal static class Program
{
    private static int Main(string[] args)
    {
        // Only "--help" as the sole argument counts as success. With other arguments beside it the
        // help is printed too, but the code is 1.
        if (Options.Read(args) is not { } options) return args is ["--help"] ? 0 : 1;
        (Gallery.FirstPage, Debug.IsDebugBuild) = (options.Page, options.IsDebug);
        if (!DesktopWindow.CanOpen)
        {
            Console.Error.WriteLine("There is no screen to open a window on.");
            return 1;
        }
        (Engine.App.Locale, Engine.App.DataFolder) = (DeviceLocale.Read(), options.DataFolder);
        // The developers' own scenes need no server.
        if (options.Scene != GameRun.FirstScene) return Run(options, loop => loop.Scenes.LoadAsync(options.Scene, LoadMode.Single));
        // Disposed when Main returns, thus after Run has disposed of the loop and the window.
        using var game = GameRun.Prepare(options, out var refusal);
        if (game is not null) return Run(options, game.BeginAsync);
        Run(options, loop => GameRun.RefuseAsync(loop, refusal));
        return 1;
    }

    /// <summary>
    /// Gives 0 unless the beginning or the screenshot has failed. One that is still unfinished when
    /// the window closes doesn't count as failed.
    /// </summary>
    private static int Run(Options options, Func<GameLoop, Task> begin)
    {
        using var window = new DesktopWindow("Ten Plus One", options.Width, options.Height);
        using var loop = new GameLoop(window) { Chance = new Random(RandomNumberGenerator.GetInt32(int.MaxValue)) };
        var saved = new TaskCompletionSource();
        void QuitGently(PosixSignalContext signal)
        {
            // Keeps the system from ending the process at once, so that the loop can come to its
            // end.
            signal.Cancel = true;
            Engine.App.Quit();
            // When its console is closed, Windows ends the program as soon as this returns.
            saved.Task.Wait();
        }
        // As if the window was closed: everything is saved first.
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitGently);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitGently);
        // The terminal that the game was started from is closed.
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, QuitGently);
        if (loop.Assets.Load<Picture>("pictures/icons#i-ball").Result is { } icon) window.SetIconAsync(icon).Forget();
        RenderPipeline.Current.Surroundings = loop.Assets.Load<Picture>("pictures/scenery/surroundings").Result;
        // Not awaited, because the window's loop has yet to run. The task is kept so that its
        // failure can decide the exit code.
        var beginning = begin(loop);
        beginning.Forget();
        if (Debug.IsDebugBuild) DebugPanel.Add();
        var picture = options.PictureFile is { } file ? SavePictureAsync(window, file) : Task.CompletedTask;
        picture.Forget();
        window.Run(loop);
        // Lets a waiting signal handler return, now that the loop has ended.
        saved.SetResult();
        return beginning.IsFaulted || picture.IsFaulted ? 1 : 0;
    }

    /// <summary>
    /// Drawing a frame may ask for further pictures. So it saves, looks whether any are pending
    /// again, and if so waits and saves over the same file.
    /// </summary>
    private static async Task SavePictureAsync(DesktopWindow window, string file)
    {
        try
        {
            await Wait.Seconds(0.5f);
            // Only a frame that has been drawn tells which pictures it misses.
            do
            {
                await Wait.Until(() => PictureBaker.Current.Pending == 0);
                await window.SaveScreenshotAsync(file);
            }
            while (PictureBaker.Current.Pending > 0);
        }
        finally
        {
            // Quits after a failure too; otherwise a run that only takes a picture would stay
            // open.
            Engine.App.Quit();
        }
    }
}
