/*
 * Looks for a deck in the collection first and asks the server only when it is not there. Whatever
 * the server sends is written into the collection, and the result hands out the collection's own
 * deck, so later edits and later calls meet the same object.
 */
using Foundation.Config;
using Foundation.Net;
using Rules.Footballers;
using Rules.Tables;
using Zelmora.Dravik.UserProto;

namespace Game.Footballers;

/// <summary>Gives a deck out of memory, or fetches it. A player without one gets the start deck.</summary>
public sealed class DeckInfoFetcher(DeckNetwork deckNetwork, DeckCollection deckCollection)
{
    public async Task<DeckGetInfoResult> GetDeckAsync(int deckId, CancellationToken cancellation)
    {
        var known = deckCollection.GetDeck(deckId);
        return known.Found ? DeckGetInfoResult.CreateDontSaveOnServer(known) : await GetDeckFromServer(deckId, cancellation);
    }

    public void SetDeckAsInvalid(int deckId) => deckCollection.SetDeckAsInvalid(deckId);

    private async Task<DeckGetInfoResult> GetDeckFromServer(int deckId, CancellationToken cancellation)
    {
        var result = await deckNetwork.GetDeck(deckId, cancellation);
        if (result.ResultType != PendingResultType.Success || result.Result is not { } response) return DeckGetInfoResult.CreateFailedDeckResult;
        if (response.Success?.Deck is { } deck)
        {
            deckCollection.OverrideDeck(deckId, deck.Footballers, deck.Goalkeeper);
            return DeckGetInfoResult.CreateDontSaveOnServer(deckCollection.GetDeck(deckId));
        }
        // Only the answer that no deck exists leads to a start deck. Any other failure must not,
        // or a start deck could be saved over one that the server has.
        return response.Failure?.Reason == GetDeckResponse.Types.Failure.Types.Reason.NoDeck
            ? AddNewDeckToTheUser(deckId)
            : DeckGetInfoResult.CreateFailedDeckResult;
    }

    private DeckGetInfoResult AddNewDeckToTheUser(int deckId)
    {
        var deck = StartDecks.Create(ConfigurationService.Get<StartDeck>());
        // OverrideDeck has made the entry, so the deck read back cannot be null.
        deckCollection.OverrideDeck(deckId, deck.GetFootballers(), deck.GetGoalKeeper());
        return DeckGetInfoResult.CreateSaveOnServer(deckCollection.GetDeck(deckId).Deck!);
    }
}
