/*
 * Sends a deck to the server once it is known and valid; a deck not in memory is fetched first.
 */
using Foundation.Net;
using Zelmora.Dravik.UserProto;

namespace Game.Footballers;

public sealed class DeckSaver(DeckNetwork deckNetwork, DeckInfoFetcher deckInfoFetcher)
{
    /// <summary>True when the server has accepted the deck; a refused one is forgotten here, too.</summary>
    public async Task<bool> SaveDeckAsync(int deckId, CancellationToken cancellation)
    {
        if (cancellation.IsCancellationRequested) return false;
        var known = await deckInfoFetcher.GetDeckAsync(deckId, cancellation);
        if (!known.IsSuccess || known.Deck is not { } deck || !deck.IsValid()) return false;

        var result = await deckNetwork.UpdateDeckRequest(deckId, deck.GetFootballers(), deck.GetGoalKeeper(), cancellation);
        if (result.ResultType == PendingResultType.Success && result.Result?.ResultCase == UpdateDeckResponse.ResultOneofCase.Success) return true;
        // A failed request lands here as well as a refusal. Dropping the deck makes the next
        // GetDeckAsync fetch it; an invalid deck, by contrast, stays.
        deckInfoFetcher.SetDeckAsInvalid(deckId);
        return false;
    }
}
