/*
 * Shows the road of prizes and hands out the prizes on it. Handle unpacks a request, passes it to
 * Get or Claim and packs the answer; other requests yield null. Both methods accept only the id of
 * the account's own road, and save the record when they have changed the account. PointsOf is
 * static, so that other services can report the points.
 */
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Connections;
using Rules.Economy;
using Road = VyPrizeRoad.Proto;
using Reason = VyPrizeRoad.Proto.ClaimPrizeResponse.Types.Failure.Types.Reason;

namespace LocalServer.Services;

/// <summary>The road of prizes that points lead along.</summary>
internal sealed class PrizeRoadService(World world)
{
    public FromServer? Handle(Session session, FromClient message)
    {
        var request = Road.FromClient.Parser.ParseFrom(message.PrizeRoad.PrizeRoadOpaqueData);
        var answer = request.ValueCase switch
        {
            Road.FromClient.ValueOneofCase.GetPrizeRoadRequest => new Road.FromServer { GetPrizeRoadResponse = Get(session, request.GetPrizeRoadRequest.PrizeRoadId) },
            Road.FromClient.ValueOneofCase.ClaimPrizeRequest => new Road.FromServer { ClaimPrizeResponse = Claim(session, request.ClaimPrizeRequest) },
            _ => null,
        };
        return answer is null ? null : new FromServer { PrizeRoad = new PrizeRoad { PrizeRoadOpaqueData = answer.ToByteString() } };
    }

    /// <summary>What added points lead to. It tells the new total, whatever was added.</summary>
    public static Road.FromServer PointsOf(Account account) => new()
    {
        AddPointsResponse = new() { Success = new() { PrizeRoadId = account.PrizeRoadId, Points = (uint)account.State.PrizeRoadPoints } },
    };

    private Road.GetPrizeRoadResponse Get(Session session, string road)
    {
        var account = session.Account;
        if (road != account.PrizeRoadId) return new() { Failure = new() };
        // Must come before the points and claimed prizes are read, so that the answer shows the
        // road as it is after a restart. The record is saved only when there was one.
        if (account.RestartPrizeRoad()) world.Store.Save(session.Record);
        var success = new Road.GetPrizeRoadResponse.Types.Success { PrizeRoadId = road, InternalId = road, Points = (uint)account.State.PrizeRoadPoints };
        success.Prizes.AddRange(world.Economy.PrizeRoad.Select(prize => StateOf(account, (uint)prize.TierId)));
        return new() { Success = success };
    }

    private Road.ClaimPrizeResponse Claim(Session session, Road.ClaimPrizeRequest request)
    {
        var account = session.Account;
        if (request.PrizeRoadId != account.PrizeRoadId) return Refuse(Reason.NoPrizeRoad);
        // On an empty road All is true, so each tier is refused. A tier that passes equals a
        // TierId of the table.
        if (world.Economy.PrizeRoad.All(prize => prize.TierId != request.Tier)) return Refuse(Reason.NoPrize);
        // Checked before ClaimPrize, whose null can then be reported as too few points.
        if (StateOf(account, request.Tier).Claimed) return Refuse(Reason.AlreadyClaimed);
        if (account.ClaimPrize((int)request.Tier) is null) return Refuse(Reason.NotEnoughPoints);
        world.Store.Save(session.Record);
        // Built after the claim, so that UpdatedPrize and the wallet update show its outcome.
        return new()
        {
            Success = new() { PrizeRoadId = request.PrizeRoadId, UpdatedPrize = StateOf(account, request.Tier), Details = WalletMessages.TakeUpdateBytes(account) },
        };

        // A refusal carries the tier's present state too: with AlreadyClaimed, the client gets
        // Claimed as true.
        Road.ClaimPrizeResponse Refuse(Reason reason) => new() { Failure = new() { Reason = reason, UpdatedPrize = StateOf(account, request.Tier) } };
    }

    private static Road.PrizeState StateOf(Account account, uint tier) => new() { Tier = tier, Claimed = account.State.ClaimedPrizes.Contains((int)tier) };
}
