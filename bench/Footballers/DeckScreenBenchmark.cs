/*
 * Plays the menu as a player would: five timed visits to the deck, then frames of the deck at
 * rest, then frames while it scrolls. The steps build on each other, because the last visit leaves
 * the deck open for the frames that follow. The menu works in a temporary folder, which is deleted
 * only after the menu is disposed.
 */
using System.Diagnostics;
using System.Numerics;
using Bench.Drawing;
using Bench.Start;
using Engine;
using Foundation.Ui;
using Game.App;
using Game.Footballers;

namespace Bench.Footballers;

/// <summary>The deck's tab with all footballers: the way there, the screen at rest, and while it scrolls.</summary>
internal sealed class DeckScreenBenchmark : IBenchmark
{
    /// <summary>Until then the machine code is still becoming faster.</summary>
    private const int FramesOfWarmUp = 2000;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Run(Measure measure)
    {
        if (!Display.Exists()) return;
        using (var menu = new PlayedMenu(folder))
        {
            for (var visit = 1; visit <= 5; visit++)
            {
                Console.WriteLine($"{$"Deck screen: from the tap to the whole screen, {visit}.",-52} {Open<DeckWindow>(menu, MainMenuTabs.Deck),6:0} ms");
                menu.StepFor(1);
                // Back home, so that the next tap has a way to go; not after the fifth visit,
                // since the deck is needed below.
                if (visit < 5) Open<MainMenuWindow>(menu, MainMenuTabs.Home);
                menu.StepFor(1);
            }
            for (var i = 0; i < FramesOfWarmUp; i++) menu.Frame();
            measure.CompareFrames("Deck screen at rest", menu.Frame, new RecordedFrame().Draw);

            var cards = menu.Loop.Scenes.FindFirst<DeckWindow>()!.Owner.GetComponentInChildren<ScrollView>()!;
            var (offset, direction) = (0f, 20f);
            cards.VerticalPosition = 0.5f;
            for (var i = 0; i < FramesOfWarmUp; i++) Scroll();
            // The recording is made once, before the comparison begins, so the plain side repeats
            // one still frame.
            measure.CompareFrames("Deck screen scrolls", Scroll, new RecordedFrame().Draw);

            void Scroll()
            {
                offset += direction;
                // Turns round at either end. With 100 hidden, the offset goes 20, 40 up to 100,
                // then 80 down to 0, and up again; with 90 it also reaches 100 before it turns.
                if (offset <= 0 || offset >= cards.Hidden.Y) direction = -direction;
                cards.Offset = new Vector2(0, offset);
                menu.Frame();
            }
        }
        Directory.Delete(folder, recursive: true);
    }

    private static double Open<T>(PlayedMenu menu, string tab)
    {
        var tap = Stopwatch.GetTimestamp();
        menu.Loop.Scenes.FindAll<Button>().First(button => button.Owner.Name == tab).Click();
        // An open window is not yet a whole screen: its pictures may still be waiting to be baked.
        menu.StepUntil(() => GameUIManager.Instance.IsUIOpen(typeof(T)) && PictureBaker.Current.Pending == 0);
        return Stopwatch.GetElapsedTime(tap).TotalMilliseconds;
    }
}
