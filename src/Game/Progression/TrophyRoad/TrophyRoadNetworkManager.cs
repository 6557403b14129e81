/*
 * Carries trophy road requests over the shared server connection. SendAsync packs a FromClient
 * message into a TrophyRoad envelope and parses the reply, from which each public method takes its
 * own field; that field is null when the reply holds something else. OnCreateSession passes on
 * each new session, after which the road's state is fetched again.
 */
using Dravik.UserProto;
using Foundation.Net;
using Google.Protobuf;
using VyTrophyRoad.Proto;
using TrophyRoad = Dravik.UserProto.TrophyRoad;
using FromClient = VyTrophyRoad.Proto.FromClient;
using FromServer = VyTrophyRoad.Proto.FromServer;

namespace Game.Progression;

/// <summary>Wraps the road's messages into those of the server connection. No usable answer gives null.</summary>
public sealed class TrophyRoadNetworkManager
{
    private readonly DravikComm dravikComm;

    public TrophyRoadNetworkManager(DravikComm dravikComm)
    {
        this.dravikComm = dravikComm;
        dravikComm.AddMessageListener<CreateSessionResponse>(_ => OnCreateSession?.Invoke());
    }

    public event Action? OnCreateSession;

    public async Task<GetTrophyRoadResponse?> SendGetTrophyRoadRequest(CancellationToken cancellation) =>
        (await SendAsync(new FromClient { GetTrophyRoadRequest = new GetTrophyRoadRequest() }, cancellation))?.GetTrophyRoadResponse;

    /// <summary>
    /// Takes no cancellation, so a null here is never due to the caller giving up. The milestone is
    /// named by its required points.
    /// </summary>
    public async Task<ClaimRewardsResponse?> SendClaimRewardsRequest(uint rewardsClaimedPoints) =>
        (await SendAsync(new FromClient { ClaimRewardRequest = new ClaimRewardsRequest { Points = rewardsClaimedPoints } }, default))?.ClaimRewardResponse;

    private async Task<FromServer?> SendAsync(FromClient message, CancellationToken cancellation)
    {
        var answer = await dravikComm.AskAsync<TrophyRoad>(new TrophyRoad { TrophyRoadOpaqueData = message.ToByteString() }, cancellation);
        // A reply that arrives after cancelling is dropped unparsed.
        return answer is null || cancellation.IsCancellationRequested ? null : FromServer.Parser.ParseFrom(answer.TrophyRoadOpaqueData);
    }
}
