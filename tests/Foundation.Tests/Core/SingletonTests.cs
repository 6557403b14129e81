/*
 * Checks when a singleton is made, which one is kept, and what remains when the engine ends. Each
 * test puts its own GameLoop in the field loop before it touches a singleton, and Dispose ends
 * that loop afterwards. The private classes are the kinds under test: one that lasts, one bound to
 * its scene, one that is abstract and so cannot be made, and one that is a data asset. The last
 * two tests shut the loop down and watch the events that come with the end.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Tests.Core;

public class SingletonTests : IDisposable
{
    private GameLoop? loop;

    public void Dispose() => loop?.Dispose();

    private sealed class Lasting : SingletonBehaviour<Lasting>;

    private sealed class OfOneScene : SingletonBehaviour<OfOneScene>
    {
        /// <summary>
        /// False leaves the object at the root instead of under PersistentSingletons, which is why
        /// its Parent is null.
        /// </summary>
        protected override bool KeepAcrossSceneLoads => false;
    }

    [Fact]
    public void TheFirstOneIsKeptAndLaterOnesGo()
    {
        loop = new GameLoop();
        var first = Lasting.Instance;
        Assert.Equal("PersistentSingletons/Lasting", first.Owner.Path);

        var told = "";
        Log.Written += Listen;
        var second = new SceneObject().AddComponent<Lasting>();
        loop.Step();
        Log.Written -= Listen;
        Assert.Same(first, Lasting.Instance);
        Assert.True(second.IsDestroyed);
        Assert.Contains(nameof(Lasting), told, StringComparison.Ordinal);

        var ofScene = OfOneScene.Instance;
        Assert.Null(ofScene.Owner.Parent);
        ofScene.Owner.Destroy();
        Assert.NotSame(ofScene, OfOneScene.Instance);

        void Listen(LogLevel level, string line) => told += line;
    }

    [Fact]
    public void AnotherThreadWaitsForTheMainThreadToMakeIt()
    {
        loop = new GameLoop();
        var asking = Task.Run(() => Lasting.Instance);
        // The loop must keep stepping here, since the object is made on this thread; waiting for
        // the task without steps would block both.
        Assert.True(loop.RunUntil(() => asking.IsCompleted, realTime: true));
        Assert.Same(Lasting.Instance, loop.Run(asking));
    }

    private abstract class BroughtByItsScene : SingletonBehaviour<BroughtByItsScene>;

    [Fact]
    public void NobodyMakesWhatOnlyASceneCanBring()
    {
        loop = new GameLoop();
        Assert.Null(BroughtByItsScene.Instance);
    }

    private sealed class Prices : SingletonDataAsset<Prices>;

    [Fact]
    public void DebugRunsListTheDataAssetsInUse()
    {
        loop = new GameLoop();
        var prices = DataAsset.Create<Prices>();
        Debug.IsDebugBuild = true;
        var used = Prices.Instance;
        Debug.IsDebugBuild = false;
        Assert.Same(prices, used);
        Assert.Equal([prices], SingletonDataAssetDebugger.Instance.SingletonDataAssets);
    }

    [Fact]
    public void WhoFailsAtTheEndKeepsNobodyFromSaving()
    {
        loop = new GameLoop();
        var saved = new List<string>();
        // The failing handler is added first, so the saving one behind it is reached only if the
        // failure is caught between them.
        ApplicationEvents.Instance.Paused += _ => throw new InvalidOperationException("on purpose");
        ApplicationEvents.Instance.Paused += _ => saved.Add("paused");
        ApplicationEvents.Instance.Quitting += () => throw new InvalidOperationException("on purpose");
        ApplicationEvents.Instance.Quitting += () => saved.Add("quitting");
        loop.ShutDown();
        Assert.Equal(["paused", "quitting"], saved);
    }

    [Fact]
    public void AfterTheEndThereIsNoneUntilTheNextEngineRuns()
    {
        loop = new GameLoop();
        var application = ApplicationEvents.Instance;
        var heard = new List<string>();
        application.Paused += paused => heard.Add($"paused {paused}");
        // While this runs Instance is already null but IsQuitting is still false; it turns true by
        // the time ShutDown returns.
        application.Quitting += () => heard.Add($"quitting {ApplicationEvents.Instance is null} {ApplicationEvents.IsQuitting}");
        application.Owner.SendMessage("OnAppPause", false);
        // Repeating the same state is not passed on: "paused False" is heard once.
        application.Owner.SendMessage("OnAppPause", false);

        loop.ShutDown();
        Assert.Equal(["paused False", "paused True", "quitting True False"], heard);
        Assert.True(ApplicationEvents.IsQuitting);
        Assert.Null(ApplicationEvents.Instance);

        loop.Dispose();
        Assert.Null(ApplicationEvents.Instance);
        loop = new GameLoop();
        Assert.NotNull(ApplicationEvents.Instance);
        Assert.False(ApplicationEvents.IsQuitting);
    }
}
