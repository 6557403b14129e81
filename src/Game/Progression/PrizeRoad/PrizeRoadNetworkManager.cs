/*
 * Carries prize road requests over the shared server connection. Each public method fills one
 * field of a FromClient message, SendAsync packs its bytes into a PrizeRoad envelope, and the
 * caller gets the matching field of the parsed reply. A reply with another content leaves that
 * field null, so callers can't tell it from no reply. New sessions are announced separately,
 * through OnCreateSession.
 */
using Dravik.UserProto;
using Foundation.Net;
using Google.Protobuf;
using VyPrizeRoad.Proto;
using FromClient = VyPrizeRoad.Proto.FromClient;
using FromServer = VyPrizeRoad.Proto.FromServer;

namespace Game.Progression;

/// <summary>Wraps the road's messages into those of the server connection. No usable answer gives null.</summary>
public sealed class PrizeRoadNetworkManager
{
    private readonly DravikComm dravikComm;

    public PrizeRoadNetworkManager(DravikComm dravikComm)
    {
        this.dravikComm = dravikComm;
        // The event is looked up at each message, so handlers may subscribe after construction.
        dravikComm.AddMessageListener<CreateSessionResponse>(_ => OnCreateSession?.Invoke());
    }

    public event Action? OnCreateSession;

    public async Task<GetPrizeRoadResponse?> SendGetPrizeRoadRequest(string prizeRoadId) =>
        (await SendAsync(new FromClient { GetPrizeRoadRequest = new() { PrizeRoadId = prizeRoadId } }))?.GetPrizeRoadResponse;

    public async Task<ClaimPrizeResponse?> SendClaimPrizeRequest(string prizeRoadId, uint tierId) =>
        (await SendAsync(new FromClient { ClaimPrizeRequest = new() { PrizeRoadId = prizeRoadId, Tier = tierId } }))?.ClaimPrizeResponse;

    private async Task<FromServer?> SendAsync(FromClient message)
    {
        var answer = await dravikComm.AskAsync<PrizeRoad>(new PrizeRoad { PrizeRoadOpaqueData = message.ToByteString() });
        return answer is null ? null : FromServer.Parser.ParseFrom(answer.PrizeRoadOpaqueData);
    }
}
