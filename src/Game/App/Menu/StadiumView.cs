/*
 * Writes the current stadium's translated name at once and shows its picture when that has loaded.
 */
using Engine;
using Foundation.Config;
using Foundation.Ui;
using Game.Progression;

namespace Game.App;

/// <summary>The current stadium's name and picture.</summary>
[Requires(typeof(SpriteAssetLoader))]
public sealed class StadiumView : TrophyRoadView
{
    [Serialized] private Image stadiumImage = null!;
    [Serialized] private Label stadiumName = null!;
    [Serialized] private SceneObject stadiumImageHolder = null!;

    private SpriteAssetLoader spriteAssetLoader = null!;

    protected override void OnCreated() => spriteAssetLoader = GetComponent<SpriteAssetLoader>()!;

    public override async Task SetupAsync(TrophyRoadData data)
    {
        // Without a current stadium the view stays as it was.
        if (data.CurrentStadiumMilestone is not { } stadium) return;
        stadiumName.Text = LocalizationService.GetLocalizedText(stadium.StadiumName);
        await spriteAssetLoader.LoadSpriteAssetKeyAsync(stadium.StadiumAssetName, stadiumImage, DestroyedToken);
        // The load takes time, so the holder is touched only if this object has not been destroyed
        // meanwhile.
        if (!DestroyedToken.IsCancellationRequested) stadiumImageHolder.SetActive(true);
    }
}
