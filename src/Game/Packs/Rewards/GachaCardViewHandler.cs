using Engine.Container;
using Foundation.Economy;

namespace Game.Packs;

/// <summary>Opens packs that are no show of their own, and shows the first thing in them.</summary>
public sealed class GachaCardViewHandler : IWyxViewHandler
{
    private const string GachaCard = "gacha_card";

    [Inject] private readonly SoccerGachaService gachaService = null!;

    public bool CanOpen(IReadOnlyList<string> types) => types.Contains(GachaCard);

    public async Task Open(IReadOnlyCollection<IProductPropertyValue> changes)
    {
        var packs = WyxHelper.GetProductIdsForTypeFromProductPropertyValues(changes, GachaCard);
        if (await gachaService.OpenGachaCardPackAsync(packs) is [{ Rewards: [var first, ..] }, ..]) await RewardWindow.OpenAsync(first);
    }
}
