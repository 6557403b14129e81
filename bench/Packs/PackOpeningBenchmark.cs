using Bench.Drawing;
using Desktop;
using Engine;
using Game.Packs;

namespace Bench.Packs;

/// <summary>
/// Opens packs, each touched at the same moments, and prints for each card how long the processor was at its frames: first as they came, with
/// all that is done for the first time, then the least of all packs for each frame, which is free of what else the machine does.
/// </summary>
internal sealed class PackOpeningBenchmark : IBenchmark
{
    private const int Packs = 2, FramesPerCard = 150;

    public void Run(Measure measure)
    {
        if (!Display.Exists()) return;
        using var window = new DesktopWindow("Benchmark", 540, 960);
        window.Pace.ShortestFrame = 0;
        using var loop = new GameLoop(window);
        loop.Run(loop.Scenes.LoadAsync("packs", LoadMode.Single));
        var show = loop.Scenes.FindFirst<PackShow>()!;
        var (first, least) = (new List<double>(), new List<double>());
        for (var pack = 0; pack < Packs; pack++)
        {
            while (show.Opened == pack) Frame();
            for (var (frame, left) = (0, FramesPerCard); left > 0; frame++)
            {
                if (frame > 0 && frame % FramesPerCard == 0) show.Tap();
                var milliseconds = Frame();
                if (frame == least.Count) least.Add(milliseconds);
                least[frame] = Math.Min(least[frame], milliseconds);
                if (pack == 0) first.Add(milliseconds);
                if (loop.Scenes.FindFirst<GachaOpeningSummaryWindow>()?.Owner.Find("Rewards")!.Children.Count > 0) left--;
            }
            loop.Scenes.FindFirst<GachaOpeningSummaryWindow>()!.TryCustomBackButtonBehaviour();
        }
        for (var card = 0; card * FramesPerCard < least.Count; card++)
            Console.WriteLine($"{$"Reveal {card + 1}",-48} as it came {Describe(first, card)}   least of {Packs} packs {Describe(least, card)}");

        double Frame()
        {
            var start = ProcessorClock.Microseconds;
            window.Step(loop, 1 / 60.0);
            return (ProcessorClock.Microseconds - start) / 1000;
        }
    }

    private static string Describe(List<double> frames, int card)
    {
        var (shown, sorted) = (frames.Skip(card * FramesPerCard).Take(FramesPerCard).ToList(), frames.Skip(card * FramesPerCard).Take(FramesPerCard).Order().ToArray());
        return $"{sorted[sorted.Length / 2],5:0.0} ms, at most {sorted[^1],5:0.0} ms after {shown.IndexOf(sorted[^1]) / 60.0:0.00} s";
    }
}
