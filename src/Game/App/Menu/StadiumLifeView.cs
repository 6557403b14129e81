using Engine;
using Game.Progression;
using Game.Tabs;

namespace Game.App;

/// <summary>What moves in a stadium, such as the flags on its masts. At home also the land around it.</summary>
public sealed class StadiumLifeView : TrophyRoadView
{
    [Serialized] private SceneObject place = null!;

    private AssetHandle<SceneObject>? life;

    public override Task SetupAsync(TrophyRoadData data)
    {
        if (data.CurrentStadiumMilestone is not { } stadium) return Task.CompletedTask;
        Show(stadium.StadiumAssetName);
        return MenuScenery.Current?.ShowAsync(stadium.StadiumBackgroundAssetName) ?? Task.CompletedTask;
    }

    /// <param name="stadium">The name of its picture.</param>
    public void Show(string stadium)
    {
        if (life?.Key == stadium + "_life") return;
        Release();
        life = GameLoop.Current.Assets.Instantiate(stadium + "_life", place);
    }

    protected override void OnDestroyed() => Release();

    private void Release()
    {
        if (life is not null) GameLoop.Current.Assets.Release(life);
    }
}
