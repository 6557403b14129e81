using Foundation.Economy;
using Rules.Footballers;

namespace Game.Footballers;

/// <summary>Makes footballers whose first cards came the player's own, and puts them into his deck while it has room.</summary>
public sealed class FootballerUnlockManager(DeckManager deckManager)
{
    private const int DeckId = 0;

    /// <returns>False when the player has nobody, or no deck that he can play with.</returns>
    public async Task<bool> TryUnlockAll()
    {
        var owned = new List<Footballer>();
        foreach (var product in WyxHelper.GetProductsOfType("footballer"))
        {
            if (FootballersManager.Instance?.AllFootballers.GetFootballerByProductName(product.Name) is not { } footballer) continue;
            if (Held(product, "level") > 0 || Held(product, "cards") > 0 && await Unlock(product)) owned.Add(footballer);
        }
        return owned.Count > 0 && await AddToDeck(owned);
    }

    private static long Held(IProduct product, string property) => WyxHelper.GetProductPropertyValueInWallet(product.Name, property);

    private static async Task<bool> Unlock(IProduct product)
    {
        var transaction = product.Name + "_unlock";
        // Nobody has asked for it: neither a reward nor an error shall show.
        PendingPurchaseWyxUpdateHandler.SkipDefaultSuccessBehaviourForTransaction(transaction);
        PendingPurchaseWyxUpdateHandler.SkipDefaultFailureBehaviourForTransaction(transaction);
        var unlocked = false;
        await WyxHelper.PerformTransaction(transaction, result => unlocked = result.Success);
        return unlocked;
    }

    private async Task<bool> AddToDeck(List<Footballer> owned)
    {
        if ((await deckManager.GetDeckAsync(DeckId)).Deck is not { } deck) return false;
        var isChanged = false;
        foreach (var footballer in owned)
            if (!deck.IsFootballerFull() && footballer is not GoalKeeper) isChanged |= deckManager.AddFootballer(DeckId, footballer.Id);
        // The player's own order stays until somebody joins.
        if (!isChanged) return deck.IsValid();
        deckManager.OverrideDeck(DeckId, InOrder(deck), deck.GetGoalKeeper());
        return await deckManager.SaveDeckAsync(DeckId);
    }

    /// <summary>Forwards first, defenders last.</summary>
    private static List<int> InOrder(Deck deck) => [.. deck.GetFootballers().OrderBy(id => FootballersManager.Instance?.AllFootballers.GetFootballerById(id) switch
    {
        Forward => 0,
        MidFielder => 1,
        Defender => 2,
        _ => 3,
    })];
}
