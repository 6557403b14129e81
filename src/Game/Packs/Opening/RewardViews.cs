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

    /// <summary>Lets every card face the hidden stage once: its letters and pictures are new to the screen, too.</summary>
    public async Task RehearseAsync(IReadOnlyList<IGachaCardData> cards, StageRehearsal rehearsal)
    {
        var faces = factory.CreateGachaCardRewardViewsForSequence(rewardsContainer, cards);
        await rehearsal.RunAsync();
        foreach (var face in faces)
            if (face.Exists()) face.Owner.Destroy();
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
