/*
 * Plays the real game in a window up to the home screen, then prints the processor's time for
 * reading the campaigns, opening the shop and letting it fade in, and measures a scrolling frame.
 * Everything runs on the main thread, which steps the menu's loop until each state is reached.
 * PlayedMenu is disposed before its data folder is deleted.
 */
using Bench.Drawing;
using Bench.Start;
using Foundation.Config;
using Foundation.Ui;
using Game.App;
using Game.Shop;

namespace Bench.Shop;

/// <summary>The processor's time for reading the campaigns at the start, for opening the shop, and for a frame in which it scrolls.</summary>
internal sealed class ShopBenchmark : IBenchmark
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Run(Measure measure)
    {
        if (!Display.Exists()) return;
        using (var menu = new PlayedMenu(folder))
        {
            var state = (MainMenuState)GameInstaller.ResolveDependency<Foundation.Core.ZoStatesManager>().GetActiveState()!;
            var content = GameInstaller.ResolveDependency<ContentDownloadManager>();
            for (var i = 0; i < 3; i++) Time("Campaigns read again", () => menu.Loop.Run(Reload(content)));
            // Each opening is printed by itself, so the first can be told from the later ones. The
            // fifth breaks off before going back, because the scrolling below needs the shop open.
            for (var i = 0; i < 5; i++)
            {
                Time("Shop opens", () =>
                {
                    state.GotoShop(null);
                    menu.StepUntil(() => GameUIManager.Instance.IsUIOpen(typeof(ShopWindow)));
                });
                Time("Shop fades in", () => menu.StepFor(1));
                if (i == 4) break;
                state.GotoMainMenu();
                menu.StepUntil(() => GameUIManager.Instance.IsUIOpen(typeof(MainMenuWindow)));
                // Lets the main menu run for a second outside the timing, so that this work does
                // not count towards the next opening.
                menu.StepFor(1);
            }
            var (list, step) = (menu.Loop.Scenes.FindFirst<ShopDisplayComponent>()!, 20f);
            measure.Alone("Shop scrolls, a frame", () =>
            {
                list.Offset += new System.Numerics.Vector2(0, step);
                // Turns round at either end: with 1,000 units hidden, the offset climbs by 20 to
                // 1,000 and then goes down to 980.
                if (list.Offset.Y <= 0 || list.Offset.Y >= list.Hidden.Y) step = -step;
                menu.Frame();
            }, 60);
        }
        Directory.Delete(folder, recursive: true);
    }

    private static async Task Reload(ContentDownloadManager content)
    {
        await content.CleanAsync();
        await content.TriggerContentDownload();
        await content.ApplyDownloadedContentAsync();
    }

    private static void Time(string name, Action work)
    {
        // StepUntil and StepFor run in real time, so a stopwatch would count waiting too. The
        // clock gives microseconds, hence the division by 1,000.
        var before = ProcessorClock.Microseconds;
        work();
        Console.WriteLine($"{name,-48} {(ProcessorClock.Microseconds - before) / 1000:0.0} ms of the main thread");
    }
}
