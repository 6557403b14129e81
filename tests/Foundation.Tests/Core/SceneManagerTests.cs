/*
 * Checks which scene counts as active while scenes are loaded and unloaded. The test class is its
 * own scene source and builds empty scenes, so only the names and the priorities set in the
 * constructor matter.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Tests.Core;

public class SceneManagerTests : CoreStage, ISceneSource
{
    private readonly ZoSceneManager manager;

    public SceneManagerTests()
    {
        Loop.Scenes.Source = this;
        manager = ZoSceneManager.Instance.With("sceneInfo", new List<SceneInfo> { Info("menu", 1), Info("match", 5), Info("packs", 3) });
    }

    public Task<IReadOnlyList<SceneObject>> BuildAsync(string sceneName) => Task.FromResult<IReadOnlyList<SceneObject>>([]);

    private static SceneInfo Info(string name, int priority) => new() { Name = name, ActiveScenePriority = priority };

    [Fact]
    public void TheLatestSceneIsActiveAndAfterItTheMostImportantOne()
    {
        // Loaded in an order that differs from their priorities 5, 1 and 3, so that "menu" and
        // "packs" must win by being the latest.
        foreach (var scene in new[] { "match", "menu", "packs" })
        {
            Loop.Run(manager.LoadScene(scene));
            Assert.Equal(scene, manager.GetActiveSceneInfo()?.Name);
        }
        // Left are "match" with 5 and "menu" with 1; the later "menu" loses to the higher
        // priority.
        Loop.Run(manager.UnloadScene("packs"));
        Assert.Equal("match", manager.GetActiveSceneInfo()?.Name);
        // Unloading a scene that is already gone ends at once, without a frame of the loop.
        Assert.True(manager.UnloadScene("packs").IsCompletedSuccessfully);
        Loop.Run(manager.UnloadScene("match"));
        Assert.Equal("menu", manager.GetActiveSceneInfo()?.Name);
    }

    [Fact]
    public void ASceneThatNobodyDescribedComesAndGoesToo()
    {
        Loop.Run(manager.LoadScene("gallery"));
        Assert.NotNull(Loop.Scenes.Find("gallery"));
        Loop.Run(manager.UnloadScene("gallery"));
        Assert.Null(Loop.Scenes.Find("gallery"));
    }
}
