/*
 * Stands between the lobby's messages and MatchmakingState. The constructor registers one listener
 * for four kinds of message and turns each into an event; EnterMatchmaking sends the request that
 * starts the search. The answer to that request only confirms the entry, while the match itself is
 * announced by an event.
 */
using Brevane.UserProto;
using Foundation.Net;
using Google.Protobuf;
using Zelmora.Brevane.UserProto;

namespace Game.Match.Matchmaking;

/// <summary>Enters the lobby's search, and tells what the lobby sends until it is disposed.</summary>
public sealed class MatchmakingService : IDisposable
{
    private readonly ZelmoraRequestService requestService;
    private readonly MessagesListenerHandle? listener;

    public MatchmakingService(ZelmoraRequestService requestService, DravikComm dravikComm)
    {
        this.requestService = requestService;
        // Each event is looked up when a message arrives, so subscribers may come after the
        // construction; a message that nobody has subscribed to is dropped.
        listener = dravikComm.CreateMessageListener<PlayWithBot>(message => OnPlayWithBot?.Invoke(message))
            .Or<PlayMultiplayer>(message => OnPlayMultiplayer?.Invoke(message))
            .Or<PlayWithServerBot>(message => OnPlayWithServerBot?.Invoke(message))
            .Or<LobbyUpdate>(message => OnLobbyUpdate?.Invoke(message))
            .Register();
    }

    public event Action<PlayWithBot>? OnPlayWithBot;

    /// <summary>A match is ready on a server.</summary>
    public event Action<PlayMultiplayer>? OnPlayMultiplayer;

    /// <summary>The lobby asks to search again, in another tier.</summary>
    public event Action<PlayWithServerBot>? OnPlayWithServerBot;

    public event Action<LobbyUpdate>? OnLobbyUpdate;

    public void Dispose() => listener?.Unregister();

    public Task<RequestResult<EnterLobbyResponse>> EnterMatchmaking(string tierId, bool isBotTier, CancellationToken cancellation)
    {
        var tier = new MatchmakingTier { TierId = tierId, IsBotTier = isBotTier };
        // The tier travels as serialized bytes in Group, so it has to be packed before the request
        // is built.
        var request = new EnterLobbyRequest { Matchmaking = new() { Group = tier.ToByteString() } };
        // No time limit is set, so it is the token that ends the waiting when the player gives up.
        return requestService.RequestAsync<EnterLobbyResponse>(request, RequestTimeOutUtils.None, cancellation: cancellation);
    }
}
