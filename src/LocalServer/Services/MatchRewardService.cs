using System.Security.Cryptography;
using Dravik.UserProto;
using Google.Protobuf;
using LocalServer.Accounts;
using LocalServer.Connections;
using Rules.Economy;
using Zelmora.Dravik.UserProto;
using Reason = Zelmora.Dravik.UserProto.CollectMatchRewardResponse.Types.Failure.Types.Reason;
using Trophies = VyTrophyRoad.Proto;

namespace LocalServer.Services;

/// <summary>Pays for each match when it ends, and tells what it has paid, however often a client claims it.</summary>
internal sealed class MatchRewardService(World world)
{
    private const int MatchesKept = 20;

    /// <summary>Notes how a match ended for somebody, and pays him. Whoever is away gets it when he comes back.</summary>
    /// <param name="world">The world.</param>
    /// <param name="accountId">Who played.</param>
    /// <param name="connection">His game's line to the backend when the match began.</param>
    /// <param name="result">How it ended for him.</param>
    /// <returns>The token with which he asks what he got.</returns>
    public static ByteString Pay(World world, string accountId, ClientConnection? connection, MatchResult result)
    {
        var token = RandomNumberGenerator.GetBytes(16);
        lock (world.Gate)
        {
            if (world.FindRecord(accountId) is not { } record) return ByteString.CopyFrom(token);
            record.LossesInARow = result == MatchResult.Lost ? record.LossesInARow + 1 : 0;
            var match = new FinishedMatch { Token = Convert.ToHexString(token), Result = result };
            // Were it paid when it is claimed, nobody would have to lose trophies.
            if (world.Sessions.TryGetValue(accountId, out var session)) Pay(session.Account, match, world.Now);
            record.Matches.Add(match);
            if (record.Matches.Count > MatchesKept) record.Matches.RemoveAt(0);
            try
            {
                world.Store.Save(record);
            }
            catch
            {
                // Such as on a full disk. His session would go on with a reward that is stored nowhere.
                world.SendAway(accountId, ConnectionError.Types.Reason.InternalError);
                throw;
            }
            // Whoever has signed in anew since then asks for nothing: he doesn't know the token.
            if (session is not null && session.Connection != connection)
                _ = session.Connection.PushAsync(new FromServer { Wyx = new() { WyxOpaqueData = WalletMessages.State(session.Account).ToByteString() } });
        }
        return ByteString.CopyFrom(token);
    }

    public FromServerExtension Collect(Session session, FromClientExtension request)
    {
        var token = Convert.ToHexString(request.CollectMatchRewardRequest.RewardToken.Span);
        var match = session.Record.Matches.Find(match => match.Token == token);
        if (match is null) return new() { CollectMatchRewardResponse = new() { Failure = new() { Reason = Reason.Invalid } } };
        return new() { CollectMatchRewardResponse = new() { Success = Tell(session.Account, match) } };
    }

    /// <summary>Call it when a player comes back. Else he could escape a defeat by pulling the plug.</summary>
    public void PayAbandoned(AccountRecord record, Account account)
    {
        foreach (var match in record.Matches.Where(match => match.Reward is null)) Pay(account, match, world.Now);
    }

    private static void Pay(Account account, FinishedMatch match, DateTimeOffset now)
    {
        match.Reward = account.FinishMatch(match.Result, now);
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
