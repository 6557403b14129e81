/*
 * Answers trophy road requests, which arrive as serialized bytes inside the outer message and
 * leave the same way. Handle parses them and either reports the road's state or lets Claim take a
 * milestone's reward. A successful claim changes the session's account, is saved, and is then
 * reported with the new state and the wallet's changes.
 */
using Dravik.UserProto;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using LocalServer.Connections;
using Rules.Economy;
using Road = VyTrophyRoad.Proto;

namespace LocalServer.Services;

internal sealed class TrophyRoadService(World world)
{
    /// <summary>
    /// Returns null for a request of another kind, so the caller has to cope with having nothing to
    /// send.
    /// </summary>
    public FromServer? Handle(Session session, FromClient message)
    {
        var request = Road.FromClient.Parser.ParseFrom(message.TrophyRoad.TrophyRoadOpaqueData);
        var answer = request.ValueCase switch
        {
            Road.FromClient.ValueOneofCase.GetTrophyRoadRequest => new Road.FromServer { GetTrophyRoadResponse = new() { State = StateOf(session.Account) } },
            Road.FromClient.ValueOneofCase.ClaimRewardRequest => new Road.FromServer { ClaimRewardResponse = Claim(session, request.ClaimRewardRequest.Points) },
            _ => null,
        };
        return answer is null ? null : new FromServer { TrophyRoad = new TrophyRoad { TrophyRoadOpaqueData = answer.ToByteString() } };
    }

    public static Road.TrophyRoad StateOf(Account account)
    {
        var road = new Road.TrophyRoad { Points = (uint)account.State.Trophies, HighestPoints = (uint)account.State.BestTrophies };
        road.RewardsPointsAvailable.AddRange(account.OpenMilestones.Select(milestone => (uint)milestone.Points));
        return road;
    }

    private Road.ClaimRewardsResponse Claim(Session session, uint points)
    {
        // Read before the claim, because the comparison further down can tell only from the
        // difference whether the reward included prize road points.
        var pointsBefore = session.Account.State.PrizeRoadPoints;
        // The range check must come first: cast to int, 2147483648 would turn into a negative
        // number. Too large a value and a milestone that yields nothing get the same answer.
        if (points > int.MaxValue || session.Account.ClaimMilestone((int)points) is null)
            return new() { Failure = new() { Reason = Road.ClaimRewardsResponse.Types.Failure.Types.Reason.NoReward } };
        world.Store.Save(session.Record);
        var success = new Road.ClaimRewardsResponse.Types.Success { State = StateOf(session.Account) };
        // This empties the account's list of pending changes, so it is called once, after the
        // claim, and the result is extended rather than built anew.
        var reward = WalletMessages.TakeUpdate(session.Account);
        // The client finds points beside the wallet's changes, under a bare name without the usual prefix.
        if (session.Account.State.PrizeRoadPoints != pointsBefore) reward.Context.Add(Wrap(PrizeRoadService.PointsOf(session.Account)));
        success.Rewards.Add(Wrap(new Wyx.Proto.FromServer { WalletUpdate = reward }));
        return new() { Success = success };
    }

    private static Any Wrap(IMessage message) => new() { TypeUrl = message.Descriptor.FullName, Value = message.ToByteString() };
}
