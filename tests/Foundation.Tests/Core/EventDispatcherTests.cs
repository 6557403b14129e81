/*
 * Checks who hears a published event, in which order and on which thread, for EventDispatcher,
 * GlobalEventDispatcher and EngineThreadDispatcher. Handlers mostly write into a log list that is
 * compared as a whole, so order and absence count too. Work meant for the main thread waits in a
 * queue until Loop.Step runs a frame.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Tests.Core;

public class EventDispatcherTests : CoreStage
{
    private readonly EventDispatcher<string, int> dispatcher = new();
    private readonly List<string> log = [];

    [Fact]
    public void ASubscriptionToAllEventsReplacesSingleOnesAndRefusesNewOnes()
    {
        dispatcher.AddSubscriber("a", (e, _) => log.Add("single " + e), this);
        // Subscriptions belong to the object passed last: this one removes "single" and leaves the
        // next call for the same object without effect.
        dispatcher.AddSubscriber((e, _) => log.Add("all " + e), this);
        dispatcher.AddSubscriber("a", (e, _) => log.Add("late " + e), this);
        dispatcher.Publish("a", 1);
        dispatcher.Publish("b", 1);
        Assert.Equal(["all a", "all b"], log);
        dispatcher.RemoveSubscriber(this);
        dispatcher.Publish("a", 1);
        Assert.Equal(2, log.Count);
    }

    [Fact]
    public void AFailingSubscriberStopsNoOtherAndIsLogged()
    {
        Log.ExceptionReported += Note;
        dispatcher.AddSubscriber((_, _) => log.Add("all"));
        dispatcher.AddSubscriber("a", (_, _) => throw new InvalidOperationException("on purpose"), "first");
        dispatcher.AddSubscriber("a", (_, _) => log.Add("second"), "second");
        dispatcher.Publish("a", 1);
        Log.ExceptionReported -= Note;
        // "all" was subscribed first but comes last: subscribers of the one event are served
        // before those of all events.
        Assert.Equal(["on purpose", "second", "all"], log);

        void Note(Exception failure) => log.Add(failure.Message);
    }

    [Fact]
    public void APublisherOnAnotherThreadReachesTheMainThreadWithTheNextFrame()
    {
        var main = Environment.CurrentManagedThreadId;
        var threads = new List<int>();
        dispatcher.AddSubscriber("a", (_, _) => threads.Add(Environment.CurrentManagedThreadId), "main", ThreadPreference.MainThread);
        dispatcher.AddSubscriber("a", (_, _) => log.Add(Environment.CurrentManagedThreadId == main ? "main" : "other"), "own", ThreadPreference.CurrentThread);
        // Publish has to return without the main thread, which is blocked in Join; only the
        // subscriber for the current thread has run by then.
        var thread = new Thread(() => dispatcher.Publish("a", 1));
        thread.Start();
        thread.Join();
        Assert.Equal(["other"], log);
        Assert.Empty(threads);
        Loop.Step();
        Assert.Equal([main], threads);
    }

    [Fact]
    public void TypedEventsReachTheirExactTypeOnly()
    {
        GlobalEventDispatcher.AddSubscriber<object>(_ => log.Add("object"), this);
        GlobalEventDispatcher.AddSubscriber<string>(log.Add, this);
        // Published as string, so the subscriber for object hears nothing although a string is an
        // object.
        GlobalEventDispatcher.Publish("text");
        Assert.Equal(["text"], log);
        GlobalEventDispatcher.RemoveSubscriber<string>(this);
        GlobalEventDispatcher.RemoveSubscriber<object>(this);
    }

    [Fact]
    public void QueuedActionsRunInOneDrainAndAFailureLeavesTheRestForTheNextFrame()
    {
        // The queue starts as first, failure, after; running "first" appends "nested". The failure
        // ends this frame's drain, so the next frame runs "after" and then "nested".
        EngineThreadDispatcher.Invoke(() =>
        {
            log.Add("first");
            EngineThreadDispatcher.Invoke(() => log.Add("nested"), false);
        }, false);
        EngineThreadDispatcher.Invoke(() => throw new InvalidOperationException("on purpose"), false);
        EngineThreadDispatcher.Invoke(() => log.Add("after"), false);
        Loop.Step();
        Assert.Equal(["first"], log);
        Loop.Step();
        Assert.Equal(["first", "after", "nested"], log);
    }
}
