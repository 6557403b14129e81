using Engine;
using Foundation.Ui;
using Game.Progression;

namespace Game.App;

/// <summary>The stadium that the player is on his way to. Behind the last one there is none: the picture stays as the template has it.</summary>
[Requires(typeof(SpriteAssetLoader))]
public sealed class NextStadiumView : TrophyRoadView
{
    [Serialized] private Image picture = null!;

    public override async Task SetupAsync(TrophyRoadData data)
    {
        if (data.GetCurrentMilestonesInterval().OfType<TrophyRoadStadiumMilestone>().FirstOrDefault() is { } next)
            await GetComponent<SpriteAssetLoader>()!.LoadSpriteAssetKeyAsync(next.StadiumAssetName, picture, DestroyedToken);
        if (!DestroyedToken.IsCancellationRequested) picture.Owner.SetActive(true);
    }
}
