using Engine;

namespace Game.Packs;

/// <summary>The cards that ride out of a pack. Each is made and painted while the player still looks at the one before.</summary>
internal sealed class RewardViews(SceneObject rewardsContainer, GachaCardViewFactory factory)
{
    private IGachaCardData? prepared;
    private GachaCardRewardView? view;

    public void Prepare(IGachaCardData card)
    {
        prepared = card;
        view = factory.CreateGachaCardRewardViewsForSequence(rewardsContainer, card)[0];
        view.Owner.SetActive(false);
        PaintAsync(view).Forget();
    }

    public GachaCardRewardView Take(IGachaCardData card)
    {
        if (prepared != card) Prepare(card);
        prepared = null;
        view!.Owner.SetActive(true);
        return view;
    }

    /// <summary>By the next frame the view has been given its pictures.</summary>
    private static async Task PaintAsync(GachaCardRewardView view)
    {
        await Wait.NextFrame();
        if (view.Exists()) view.Owner.PreparePictures();
    }
}
