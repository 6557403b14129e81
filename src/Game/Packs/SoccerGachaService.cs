using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Net;
using Game.Tabs;
using VyGacha.Proto;
using Zelmora.Dravik.UserProto;
using OpenResult = VyGacha.Proto.chest_open_response.Types.result_type;

namespace Game.Packs;

/// <summary>Opens the player's packs: what is in them goes into the wallet, and is kept as cards until somebody shows it.</summary>
public sealed class SoccerGachaService(
    DravikComm dravikComm, ServerTimestampConverter serverTimestampConverter, WyxMessageReceiver wyxMessageReceiver, ZoStatesManager statesManager)
    : GachaService(dravikComm, serverTimestampConverter)
{
    private readonly RefundService refundService = new();
    private readonly List<IGachaCardData> lastGachaPackRewardDuplicates = [];
    private List<IProductPropertyValueChange> lastGachaPackRewards = [];
    private long lastGachaPackRewardCoinsRefunded;

    /// <summary>A pack is on its way to the player, or he is looking at it.</summary>
    public bool IsOpening { get; private set; }

    /// <summary>
    /// Shows the opening of each pack, from the last to the first, and ends when the menu is back or nothing more can be opened. While another
    /// opening runs, it does nothing: the packs stay in the wallet and open at the next main menu.
    /// </summary>
    /// <param name="gachaPacksToOpen">A pack's id for each one; those that were opened are taken out.</param>
    public async Task OpenMultipleProductGachaPacks(List<string>? gachaPacksToOpen)
    {
        if (gachaPacksToOpen is null or { Count: 0 } || IsOpening) return;
        if (statesManager.GetActiveState() is not IMainMenu { MainMenuStatesManager: var menu })
        {
            // He has left as the pack came: it opens when he is back.
            Log.Warning("Cannot open gacha packs without being in the main menu state.");
            return;
        }
        if (menu.HasState<MainMenuGachaOpeningSubState>()) return;
        IsOpening = true;
        try
        {
            var isFinished = false;
            // Not disposed: the opening may still cancel it.
            var cancellation = new CancellationTokenSource();
            menu.TransitionTo<MainMenuGachaOpeningSubState>(opening => opening.Initialize(gachaPacksToOpen, () => isFinished = true, cancellation));
            // A menu that closes takes along what has not begun yet.
            await Wait.Until(() => isFinished || !menu.Exists(), cancellation.Token).QuietCancel();
        }
        finally
        {
            IsOpening = false;
        }
    }

    public override async Task<product_chest_open_response?> SendProductChestOpenRequest(string productId, CancellationToken cancellation)
    {
        var answer = await base.SendProductChestOpenRequest(productId, cancellation);
        // It may have been opened all the same.
        if (answer is null) wyxMessageReceiver.RequestWalletState();
        return answer;
    }

    /// <summary>Opens packs without showing it; those that the server refuses are left out.</summary>
    public async Task<List<GachaPackRewards>> OpenGachaCardPackAsync(IReadOnlyList<string> gachaPacksIds, CancellationToken cancellation = default)
    {
        var opened = new List<GachaPackRewards>();
        foreach (var pack in gachaPacksIds)
            if (await SendProductChestOpenRequest(pack, cancellation) is { OpenResponse.Result: OpenResult.Success }) opened.Add(GetLastGachaRewards());
        return opened;
    }

    /// <summary>
    /// What the pack that was opened last has brought: at the first call all of it, exchanged cards at the end, and from then on without the
    /// footballers who had cards to spare.
    /// </summary>
    public GachaPackRewards GetLastGachaRewards()
    {
        foreach (var duplicate in lastGachaPackRewardDuplicates)
        {
            duplicate.Amount += (int)lastGachaPackRewards.Where(change => change.Product.Name == duplicate.ProductId).Sum(change => change.DeltaValue);
            lastGachaPackRewards.RemoveAll(change => change.Product.Name == duplicate.ProductId);
        }
        var cards = GachaRewardCardDataProvider.GetRewardCardsFromProductsEarned(lastGachaPackRewards);
        // The pack's own coins alone: the others stand for cards.
        if (cards.Find(card => card.ProductId == "coin") is { } coins && (coins.Amount -= (int)lastGachaPackRewardCoinsRefunded) < 1) cards.Remove(coins);
        cards.AddRange(lastGachaPackRewardDuplicates);
        lastGachaPackRewardDuplicates.Clear();
        return new GachaPackRewards(cards);
    }

    protected override void ParseChestOpenResponse(chest_open_response? chestOpenResponse, ulong messageId, bool isFromSlotChestOpen)
    {
        base.ParseChestOpenResponse(chestOpenResponse, messageId, isFromSlotChestOpen);
        (lastGachaPackRewards, lastGachaPackRewardCoinsRefunded) = ([], 0);
        lastGachaPackRewardDuplicates.Clear();
        if (chestOpenResponse is not { Result: OpenResult.Success, SuccessData: { } success }) return;
        var details = GachaOpenSuccessDetails.Parser.ParseFrom(success.Details);
        if (!wyxMessageReceiver.TryReceiveMessage(details.WyxOpaqueData, chestOpenResponse, out var update)) return;
        lastGachaPackRewards = [.. update?.Changes?.GetValues() ?? []];
        AddRefundsToLastGachaPackRewards(details.Refunds);
    }

    private void AddRefundsToLastGachaPackRewards(IEnumerable<Refund> refunds)
    {
        foreach (var refund in refundService.ParseRefunds(refunds).Where(refund => refund.ProductPropertyValueChange.DeltaValue != 0))
        {
            lastGachaPackRewardDuplicates.Add(GachaRewardCardDataProvider.GetRewardCardForRefund(refund.ProductPropertyValueChange, refund.RefundCoins));
            lastGachaPackRewardCoinsRefunded += refund.RefundCoins;
        }
    }
}
