using Engine;
using Game.Progression;
using Game.Tabs;

namespace Game.App;

/// <summary>What moves in the current stadium, and the land around it.</summary>
public sealed class StadiumLifeView : TrophyRoadView
{
    [Serialized] private SceneObject place = null!;

    private AssetHandle<SceneObject>? life;

    public override Task SetupAsync(TrophyRoadData data)
    {
        if (data.CurrentStadiumMilestone is not { } stadium) return Task.CompletedTask;
        Release();
        life = GameLoop.Current.Assets.Instantiate(stadium.StadiumAssetName + "_life", place);
        return MenuScenery.Current?.ShowAsync(stadium.StadiumAssetName) ?? Task.CompletedTask;
    }

    protected override void OnDestroyed() => Release();

    private void Release()
    {
        if (life is not null) GameLoop.Current.Assets.Release(life);
    }
}
