using Engine;
using Foundation.Net;

namespace Game.Footballers;

/// <summary>The one way to the player's decks. Deck 0 is his own; deck 1 the other side's where both are played here.</summary>
public sealed class DeckManager
{
    private readonly DeckNetwork deckNetwork;
    private DeckCollection deckCollection = null!;
    private DeckInfoFetcher deckInfoFetcher = null!;
    private DeckSaver deckSaver = null!;

    public DeckManager(ZelmoraRequestService requestService)
    {
        deckNetwork = new DeckNetwork(requestService);
        Clear();
    }

    public void Clear()
    {
        deckCollection = new DeckCollection();
        deckInfoFetcher = new DeckInfoFetcher(deckNetwork, deckCollection);
        deckSaver = new DeckSaver(deckNetwork, deckInfoFetcher);
    }

    public bool AddFootballer(int deckId, int id) => deckCollection.AddFootballer(deckId, id);

    public bool AddGoalKeeper(int deckId, int id) => deckCollection.AddGoalKeeper(deckId, id);

    public void RemoveGoalKeeper(int deckId) => deckCollection.RemoveGoalKeeper(deckId);

    public void SwapFootballer(int deckId, int firstIndex, int secondIndex) => deckCollection.SwapFootballer(deckId, firstIndex, secondIndex);

    public void SubstituteFootballer(int deckId, int newFootballerId, int index) => deckCollection.SubstituteFootballer(deckId, newFootballerId, index);

    public void OverrideDeck(int deckId, IEnumerable<int> footballers, int goalKeeper) => deckCollection.OverrideDeck(deckId, footballers, goalKeeper);

    /// <summary>The deck handed out is the one kept here: changing it changes the player's deck.</summary>
    public async Task<DeckGetInfoResult> GetDeckAsync(int deckId, CancellationToken cancellation = default)
    {
        var result = await deckInfoFetcher.GetDeckAsync(deckId, cancellation);
        if (result is { IsSuccess: true, SaveOnServer: true }) deckSaver.SaveDeckAsync(deckId, cancellation).Forget();
        return result;
    }

    public Task<bool> SaveDeckAsync(int deckId, CancellationToken cancellation = default) => deckSaver.SaveDeckAsync(deckId, cancellation);
}
