using Engine;
using Engine.Container;
using Foundation.Economy;
using Foundation.Ui;

namespace Game.Packs;

/// <summary>Opens the packs that the player holds.</summary>
public sealed class GachaViewHandler : IWyxViewHandler
{
    private const string Gacha = "gacha";

    [Inject] private readonly SoccerGachaService gachaService = null!;

    public bool CanOpen(IReadOnlyList<string> types) => types.Contains(Gacha);

    public async Task Open(IReadOnlyCollection<IProductPropertyValue> changes)
    {
        // What came with them is looked at first.
        await Wait.Until(() => !GameUIManager.Instance.IsUIOpen(typeof(RewardWindow)));
        await gachaService.OpenMultipleProductGachaPacks(WyxHelper.GetProductIdsForTypeFromProductPropertyValues(changes, Gacha));
    }
}
