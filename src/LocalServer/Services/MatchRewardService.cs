using System.Security.Cryptography;
using Google.Protobuf;
using LocalServer.Accounts;
using LocalServer.Connections;
using Rules.Economy;
using Zelmora.Dravik.UserProto;
using Reason = Zelmora.Dravik.UserProto.CollectMatchRewardResponse.Types.Failure.Types.Reason;
using Trophies = VyTrophyRoad.Proto;

namespace LocalServer.Services;

/// <summary>Pays for matches, each once, however often a client claims it.</summary>
internal sealed class MatchRewardService(World world)
{
    private const int MatchesKept = 20;

    /// <summary>Notes how a match ended for somebody.</summary>
    /// <param name="world">The world.</param>
    /// <param name="accountId">Who played.</param>
    /// <param name="result">How it ended for him.</param>
    /// <returns>The token with which he claims his pay.</returns>
    public static ByteString Promise(World world, string accountId, MatchResult result)
    {
        var token = RandomNumberGenerator.GetBytes(16);
        lock (world.Gate)
        {
            if (world.FindRecord(accountId) is not { } record) return ByteString.CopyFrom(token);
            record.LossesInARow = result == MatchResult.Lost ? record.LossesInARow + 1 : 0;
            record.Matches.Add(new FinishedMatch { Token = Convert.ToHexString(token), Result = result });
            if (record.Matches.Count > MatchesKept) record.Matches.RemoveAt(0);
            world.Store.Save(record);
        }
        return ByteString.CopyFrom(token);
    }

    public FromServerExtension Collect(Session session, FromClientExtension request)
    {
        var token = Convert.ToHexString(request.CollectMatchRewardRequest.RewardToken.Span);
        var match = session.Record.Matches.Find(match => match.Token == token);
        if (match is null) return new() { CollectMatchRewardResponse = new() { Failure = new() { Reason = Reason.Invalid } } };
        if (match.Reward is null)
        {
            Pay(session.Account, match);
            world.Store.Save(session.Record);
        }
        return new() { CollectMatchRewardResponse = new() { Success = Tell(session.Account, match) } };
    }

    /// <summary>Call it when a player comes back. Else he could escape a defeat by pulling the plug.</summary>
    public void PayAbandoned(AccountRecord record, Account account)
    {
        foreach (var match in record.Matches.Where(match => match.Reward is null)) Pay(account, match);
    }

    private void Pay(Account account, FinishedMatch match)
    {
        match.Reward = account.FinishMatch(match.Result, world.Now);
        match.Changes = [.. account.TakeChanges()];
    }

    private CollectMatchRewardResponse.Types.Success Tell(Account account, FinishedMatch match)
    {
        var trophies = new Trophies.FromServer { AddPointsUpdate = new() { DeltaPoints = match.Reward!.Value.Trophies, State = TrophyRoadService.StateOf(account) } };
        return new()
        {
            WyxOpaqueData = WalletMessages.ToBytes(WalletMessages.Update(account, match.Changes)),
            PrizeRoadOpaqueData = PrizeRoadService.PointsOf(account).ToByteString(),
            GetPointsBankResponse = PointsBankService.StateOf(account, world.Now),
            TrophyRoadOpaqueData = trophies.ToByteString(),
        };
    }
}
