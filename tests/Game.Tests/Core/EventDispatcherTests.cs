/*
 * Pins down who hears an event, in which order, on which thread and by which type. Handlers write
 * to a shared log that is compared entry by entry, so order counts as well as content. Each test
 * makes its own loop before it subscribes. The typed events go through a static dispatcher that
 * outlives the test, so that test removes its subscriptions itself.
 */
using Engine;
using Game.Core;

namespace Game.Tests.Core;

public class EventDispatcherTests : IDisposable
{
    private readonly EventDispatcher<string, int> dispatcher = new();
    private readonly List<string> log = [];
    private GameLoop? loop;

    public void Dispose() => loop?.Dispose();

    [Fact]
    public void OwnSubscribersComeFirstAndAFailingOneKeepsNobodyOut()
    {
        loop = new GameLoop();
        dispatcher.AddSubscriber((evt, arg) => log.Add($"all {evt} {arg}"), "all");
        dispatcher.AddSubscriber("a", (_, _) => throw new InvalidOperationException("on purpose"), "failing");
        dispatcher.AddSubscriber("a", (_, _) => log.Add("replaced"), "one");
        // Same event and same key as the line before: the new handler takes the old one's place,
        // and "replaced" is never logged.
        dispatcher.AddSubscriber("a", (_, arg) => log.Add($"one {arg}"), "one");

        dispatcher.Publish("a", 1);
        dispatcher.Publish("b", 2);
        // "all" was added first but comes after those who chose "a". The failing handler also
        // stands before "one", yet stops neither. Event "b" reaches only "all".
        Assert.Equal(["one 1", "all a 1", "all b 2"], log);
        log.Clear();

        // Who hears everything cannot also choose, and hears each event once.
        dispatcher.AddSubscriber((_, arg) => log.Add($"one of all {arg}"), "one");
        // "one" now hears everything, so its earlier choice of "a" is gone and this new one has no
        // effect. Publishing 3 therefore logs a single entry.
        dispatcher.AddSubscriber("a", (_, _) => log.Add("never"), "one");
        dispatcher.RemoveSubscriber("all");
        dispatcher.Publish("a", 3);
        dispatcher.RemoveSubscriber("one");
        dispatcher.Publish("a", 4);
        Assert.Equal(["one of all 3"], log);
    }

    [Fact]
    public void FromAnotherThreadTheMainThreadHearsInItsNextFrame()
    {
        loop = new GameLoop();
        dispatcher.AddSubscriber("a", (_, _) => log.Add($"main {EngineThreadDispatcher.IsMainThread}"), "main", ThreadPreference.MainThread);
        dispatcher.AddSubscriber("a", (_, _) => log.Add($"current {EngineThreadDispatcher.IsMainThread}"), "current", ThreadPreference.CurrentThread);

        var publishing = new Thread(() => dispatcher.Publish("a", 1));
        publishing.Start();
        // Waiting for the thread ensures that Publish has returned before the log is read, and
        // that the plain list is not used by two threads at once.
        publishing.Join();
        Assert.Equal(["current False"], log);
        // The main-thread handler was only queued; one frame delivers it.
        loop.Step();
        Assert.Equal(["current False", "main True"], log);
    }

    [Fact]
    public void TypedEventsAreKnownByTheirTypeAtRunTime()
    {
        loop = new GameLoop();
        GlobalEventDispatcher.AddSubscriber<ArgumentException>(_ => log.Add("argument"), this);
        GlobalEventDispatcher.AddSubscriber<int>(number => log.Add($"{number}"), this);

        // Published as Exception but heard as ArgumentException, since the object's own type
        // decides. The ArgumentNullException below is not heard, although it derives from
        // ArgumentException: the type must match exactly.
        GlobalEventDispatcher.Publish<Exception>(new ArgumentException());
        GlobalEventDispatcher.Publish(new ArgumentNullException());
        GlobalEventDispatcher.Publish(5);
        GlobalEventDispatcher.RemoveSubscriber<ArgumentException>(this);
        GlobalEventDispatcher.RemoveSubscriber<int>(this);
        GlobalEventDispatcher.Publish(6);

        Assert.Equal(["argument", "5"], log);
    }
}
