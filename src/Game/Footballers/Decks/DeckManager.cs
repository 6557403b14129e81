using Engine;
using Foundation.Net;
using Rules.Footballers;

namespace Game.Footballers;

/// <summary>The one way to the player's decks. Deck 0 is his own; deck 1 the other side's where both are played here.</summary>
public sealed class DeckManager
{
    private readonly DeckNetwork deckNetwork;
    private DeckCollection deckCollection = null!;
    private DeckInfoFetcher deckInfoFetcher = null!;
    private DeckSaver deckSaver = null!;
    private Task pendingSave = Task.CompletedTask;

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

    /// <summary>Does not ask the server: nobody is in a deck that is not known.</summary>
    public bool IsInDeck(int deckId, int id) => deckCollection.GetDeck(deckId).Deck?.GetAllCards().Contains(id) == true;

    /// <summary>The deck handed out is the one kept here: changing it changes the player's deck.</summary>
    public async Task<DeckGetInfoResult> GetDeckAsync(int deckId, CancellationToken cancellation = default)
    {
        await pendingSave;
        var result = await deckInfoFetcher.GetDeckAsync(deckId, cancellation);
        if (result is { IsSuccess: true, SaveOnServer: true }) deckSaver.SaveDeckAsync(deckId, cancellation).Forget();
        return result;
    }

    public Task<bool> SaveDeckAsync(int deckId, CancellationToken cancellation = default) => deckSaver.SaveDeckAsync(deckId, cancellation);

    /// <summary>Saves a deck that has changed. Until it is known what becomes of the changes, nobody gets a deck.</summary>
    /// <param name="deckId">Which deck.</param>
    /// <param name="former">What it was before.</param>
    /// <returns>False when it was refused, and is the former one again.</returns>
    public Task<bool> SaveChangesAsync(int deckId, Deck former)
    {
        var (decks, saver) = (deckCollection, deckSaver);
        if (decks.GetDeck(deckId).Deck is not { } deck || deck.GetAllCards().SequenceEqual(former.GetAllCards())) return Task.FromResult(true);
        var saving = Save();
        pendingSave = saving;
        return saving;

        async Task<bool> Save()
        {
            if (await saver.SaveDeckAsync(deckId, default)) return true;
            // Once the server was asked, only it knows the deck: the next one who wants it asks again.
            if (decks.GetDeck(deckId).Found) decks.OverrideDeck(deckId, former.GetFootballers(), former.GetGoalKeeper());
            return false;
        }
    }
}
