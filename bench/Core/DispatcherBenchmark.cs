/*
 * Publishes numbers to three subscribers through the dispatcher and, for comparison, through a
 * dictionary of delegate lists. Both sides end in the same Hear, so that the difference is the
 * dispatching itself.
 */
using Engine;
using Foundation.Core;

namespace Bench.Core;

/// <summary>Publishing to three subscribers, beside a list of delegates that is called by hand.</summary>
internal sealed class DispatcherBenchmark : IBenchmark
{
    private const int Events = 100_000;

    /// <summary>
    /// Gives Hear something to do. One run adds 3 × 4,999,950,000, more than an int holds, so in
    /// C#'s default unchecked arithmetic it wraps.
    /// </summary>
    private int heard;

    public void Run(Measure measure)
    {
        using var loop = new GameLoop();
        var dispatcher = new EventDispatcher<string, int>();
        var plain = new Dictionary<string, List<Action<string, int>>> { ["event"] = [] };
        for (var i = 0; i < 3; i++)
        {
            dispatcher.AddSubscriber("event", Hear, subscriber: i);
            plain["event"].Add(Hear);
        }

        measure.Compare("events: 100,000 to three subscribers each", () =>
        {
            for (var i = 0; i < Events; i++) dispatcher.Publish("event", i);
        }, () =>
        {
            for (var i = 0; i < Events; i++)
                foreach (var callback in plain["event"]) callback("event", i);
        }, timesPerRound: 1);
    }

    private void Hear(string name, int value) => heard += value;
}
