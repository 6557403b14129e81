/*
 * Turns deck reads and writes into requests of the user protocol and returns the raw result;
 * judging it is left to DeckInfoFetcher and DeckSaver.
 */
using Foundation.Net;
using Zelmora.Dravik.UserProto;

namespace Game.Footballers;

public sealed class DeckNetwork(ZelmoraRequestService requestService)
{
    public Task<RequestResult<GetDeckResponse>> GetDeck(int index, CancellationToken cancellation) =>
        requestService.RequestAsync<GetDeckResponse>(new GetDeckRequest { Index = index }, RequestTimeOutUtils.None, cancellation: cancellation);

    public Task<RequestResult<UpdateDeckResponse>> UpdateDeckRequest(
        int index, IEnumerable<int> footballers, int goalKeeper, CancellationToken cancellation)
    {
        // This Deck is the protocol's message, not the one of the rules, whose namespace is not
        // imported here.
        var deck = new Deck { Goalkeeper = goalKeeper };
        deck.Footballers.AddRange(footballers);
        return requestService.RequestAsync<UpdateDeckResponse>(
            new UpdateDeckRequest { Index = index, Deck = deck }, RequestTimeOutUtils.None, cancellation: cancellation);
    }
}
