/*
 * Keeps decks in memory by index and passes each edit to the deck concerned. The two adding
 * methods go through GetOrCreate, so they make a missing deck; removing, swapping and substituting
 * go through Find and do nothing when the index is unknown. Bounds and duplicates are left to the
 * deck itself.
 */
using Rules.Footballers;

namespace Game.Footballers;

/// <summary>The decks that are known, by index. Adding makes a deck; everything else needs one.</summary>
public sealed class DeckCollection
{
    private readonly Dictionary<int, Deck> decks = [];

    internal bool AddGoalKeeper(int deckId, int id) => GetOrCreate(deckId).AddGoalKeeper(id);

    internal bool AddFootballer(int deckId, int id) => GetOrCreate(deckId).AddFootballer(id);

    internal void RemoveAllFootballers(int deckId) => Find(deckId)?.RemoveAllFootballer();

    internal void RemoveGoalKeeper(int deckId) => Find(deckId)?.RemoveGoalKeeper();

    internal void SwapFootballer(int deckId, int firstIndex, int secondIndex) => Find(deckId)?.SwapFootballer(firstIndex, secondIndex);

    internal void SubstituteFootballer(int deckId, int newFootballerId, int index) => Find(deckId)?.SubstituteFootballerByIndex(newFootballerId, index);

    /// <summary>The deck itself, not a copy.</summary>
    internal (bool Found, Deck? Deck) GetDeck(int deckId) => (decks.ContainsKey(deckId), Find(deckId));

    /// <summary>The next fetch asks the server again.</summary>
    internal void SetDeckAsInvalid(int deckId) => decks.Remove(deckId);

    /// <summary>
    /// An unknown deck is made here even from an empty sequence, because AddGoalKeeper creates it.
    /// The footballers are enumerated after the deck has been emptied, so they must not be a live
    /// view of it.
    /// </summary>
    internal void OverrideDeck(int deckId, IEnumerable<int> footballers, int goalKeeper)
    {
        RemoveGoalKeeper(deckId);
        RemoveAllFootballers(deckId);
        foreach (var footballer in footballers) AddFootballer(deckId, footballer);
        AddGoalKeeper(deckId, goalKeeper);
    }

    private Deck? Find(int deckId) => decks.GetValueOrDefault(deckId);

    private Deck GetOrCreate(int deckId) => Find(deckId) ?? (decks[deckId] = new Deck());
}
