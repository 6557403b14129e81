/*
 * Exercises what the UI manager keeps between commands: popups queued with addToQueue, the history
 * of windows that left each layer, and cached templates and windows. Every test builds its own
 * WindowStage, sends requests to its manager and steps the game loop by hand, since requests take
 * effect as frames run. Results are read from the open types per layer, from the returned tasks
 * and from the stage's event list, which Open clears once its window stands.
 */
using Engine;
using Foundation.Ui;
using static Foundation.Ui.GameUILayers;

namespace Foundation.Tests.Ui;

/// <summary>What the manager remembers: waiting popups, the history of its layers, kept templates and windows.</summary>
public class UIManagerMemoryTests
{
    [Fact]
    public void QueuedPopupsComeOneByOneByPriority()
    {
        using var stage = new WindowStage();
        var manager = stage.Manager;
        stage.Open<Banner>();
        // The stage registers Reward and Prize with priority 5, News with 1 and Offer with 0, so
        // the order of entry is not that of the requests. Reward comes before Prize as the earlier
        // request of equal priority. Banner lies on another layer and does not hold the queue
        // back.
        Task[] waiting =
        [
            manager.EnterAsync<Offer>(addToQueue: true), manager.EnterAsync<Reward>(addToQueue: true),
            manager.EnterAsync<Prize>(addToQueue: true), manager.EnterAsync<News>(addToQueue: true),
        ];
        foreach (var expected in new[] { typeof(Reward), typeof(Prize), typeof(News), typeof(Offer) })
        {
            // Three frames are more than one popup needs, so a second one let in too early would
            // show up in the list.
            for (var i = 0; i < 3; i++) stage.Loop.Step();
            Assert.Equal([expected], manager.GetActiveTypesOnLayer(Popup));
            stage.Loop.Run(manager.ExitTopAsync(Popup));
        }
        Assert.All(waiting, task => Assert.True(task.IsCompletedSuccessfully));
    }

    /// <summary>As by a double click: the second exit finds the layer empty already.</summary>
    [Fact]
    public void WhoeverClosesAPopupTwiceStillSeesAllThatWait()
    {
        using var stage = new WindowStage();
        var manager = stage.Manager;
        stage.Open<Offer>();
        Task[] waiting = [manager.EnterAsync<Reward>(addToQueue: true), manager.EnterAsync<Reward>(addToQueue: true)];
        foreach (var task in waiting)
        {
            // Both exits are requested before a frame runs. The second must neither close the
            // Reward that comes next nor use up its turn, or the task below would not leave
            // exactly one Reward open.
            stage.Loop.Run(Task.WhenAll(manager.ExitTopAsync(Popup), manager.ExitTopAsync(Popup)));
            stage.Loop.Run(task);
            Assert.Equal([typeof(Reward)], manager.GetActiveTypesOnLayer(Popup));
        }
    }

    /// <summary>As when a full disk is told while the settings fade out.</summary>
    [Fact]
    public void APopupThatDoesNotWaitOnlyDelaysTheOneThatDoes()
    {
        using var stage = new WindowStage();
        var manager = stage.Manager;
        stage.Open<Offer>();
        var waiting = manager.EnterAsync<Reward>(addToQueue: true);
        var closing = manager.ExitTopAsync(Popup);
        // This Reward is asked for directly, after the exit, and gets in ahead of the queued one.
        // The queued Reward has to wait for it to leave: entering a type that is already on its
        // layer yields null, which the last assertion rules out.
        var first = stage.Loop.Run(manager.EnterAsync<Reward>());
        for (var i = 0; i < 3; i++) stage.Loop.Step();
        Assert.True(closing.IsCompletedSuccessfully);
        Assert.False(waiting.IsCompleted);
        stage.Loop.Run(manager.ExitAsync(first));
        Assert.NotNull(stage.Loop.Run(waiting));
    }

    [Fact]
    public void AQueuedCallForSeveralLayersEndsWhenAllHaveEntered()
    {
        using var stage = new WindowStage();
        stage.Open<Offer>();
        // Offer fills Popup but Window is free, so Home enters at once while Reward waits. The
        // shared task ends with the later of the two and gives the windows in the order of the
        // types.
        var both = stage.Manager.EnterAsync(addToQueue: true, typeof(Reward), typeof(Home));
        for (var i = 0; i < 3; i++) stage.Loop.Step();
        Assert.True(stage.Manager.IsUIOpen(typeof(Home)));
        Assert.False(both.IsCompleted);

        // An exit that leaves one of its layers filled releases nothing; emptying the queue's own layer does.
        stage.Loop.Run(stage.Manager.ExitAllAsync(Popup));
        Assert.Equal("Reward+Home", WindowStage.Names(stage.Loop.Run(both)));
    }

    [Fact]
    public void GoingBackEntersWhatLeftLastAndIsNotRecorded()
    {
        using var stage = new WindowStage();
        var (loop, manager) = (stage.Loop, stage.Manager);
        stage.Open<Home>().Page = "home page";
        stage.Open<Offer>();
        stage.Open<Reward>().Page = "reward page";
        loop.Run(manager.ExitTopAsync(Popup));
        loop.Run(manager.ExitTopAsync(Window));

        Assert.Equal("home page", manager.GetTopHistoryEntryState(out var layer));
        Assert.Equal(Window, layer);
        Assert.Equal("reward page", manager.GetTopHistoryEntryStateByLayer(Popup));
        // A layer without history gives -1, while a layer that has history without the asked type
        // throws: Offer is still open and has not been recorded.
        Assert.Equal(0, manager.HistoryIndexOf<Reward>(Popup));
        Assert.Equal(-1, manager.HistoryIndexOf<Reward>(Critical));
        Assert.Throws<InvalidOperationException>(() => manager.HistoryIndexOf<Offer>(Popup));

        Assert.IsType<Reward>(loop.Run(manager.ReplaceWithPrevious(Popup)));
        Assert.Equal([typeof(Reward)], manager.GetActiveTypesOnLayer(Popup));
        Assert.Null(manager.GetTopHistoryEntryStateByLayer(Popup));

        // Offer had no page, so the null state above would not tell whether its exit was recorded.
        // Getting no window here does. The call still closes the open Reward.
        Assert.Null(loop.Run(manager.ReplaceWithPrevious(Popup)));
        Assert.Empty(manager.GetActiveTypesOnLayer(Popup));
        Assert.Equal(-1, manager.HistoryIndexOf<Reward>(Popup));

        manager.ResetHistory();
        Assert.Null(manager.GetTopHistoryEntryState(out layer));
    }

    [Theory]
    [InlineData(UICachingMode.NoCaching, 2, 2, false)]
    [InlineData(UICachingMode.CacheTemplate, 1, 0, false)]
    [InlineData(UICachingMode.CacheInstance, 1, 0, true)]
    public void CachingModesKeepWhatTheyName(UICachingMode mode, int loads, int releases, bool sameWindow)
    {
        using var stage = new WindowStage(mode);
        var (loop, manager) = (stage.Loop, stage.Manager);

        // Two rounds of entering and leaving: without caching that means two loads and two
        // releases, with either cache one load and no release until the caches are emptied below.
        var first = loop.Run(manager.EnterAsync<Offer>());
        loop.Run(manager.ExitAsync<Offer>());
        Assert.Equal(sameWindow, first.Exists());
        Assert.False(first!.IsActiveAndEnabled);
        var second = loop.Run(manager.EnterAsync<Offer>());
        loop.Run(manager.ExitAsync<Offer>());

        Assert.Equal(sameWindow, first == second);
        Assert.Equal(loads, stage.Events.Count(e => e == "load offer"));
        Assert.Equal(releases, stage.Events.Count(e => e == "release Offer"));

        manager.ReleaseAllCachedTemplates();
        manager.DestroyAllCachedUIInstances();
        Assert.False(second.Exists());
        // Once both caches are empty, the releases match the loads in each mode.
        Assert.Equal(loads, stage.Events.Count(e => e == "release Offer"));
    }

    [Fact]
    public void ReplacingAKeptWindowByItselfLetsItLeaveAndEnterAgain()
    {
        using var stage = new WindowStage(UICachingMode.CacheInstance);
        var offer = stage.Open<Offer>();
        Assert.Same(offer, stage.Loop.Run(stage.Manager.ReplaceTopAsync<Offer>()));
        Assert.True(offer.IsActiveAndEnabled);
        Assert.Equal(["Offer exit", "Offer enter"], stage.Events.Where(e => e.StartsWith("Offer")));

        // Emptying the cache spares a kept window while it is open.
        stage.Manager.DestroyAllCachedUIInstances();
        Assert.True(offer.Exists());
    }
}
