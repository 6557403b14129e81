/*
 * Drives PrizeRoadManager through fetching a road, adding points and claiming prizes, against a
 * server played by the channel's OnSent. That handler answers the login with the current time and
 * each prize road message with whatever the answer field holds at that moment, so a test sets the
 * field before the call it is meant for. Points that a match brings do not pass through the
 * channel but are handed to the manager as bytes. The counters tell how often the road and the
 * wallet were asked for.
 */
using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Net;
using Game.Progression;
using Game.Session;
using Google.Protobuf;
using VyPrizeRoad.Proto;

namespace Game.Tests.Progression;

public sealed class PrizeRoadTests : IDisposable
{
    private const string Road = "reward_progression";

    private readonly GameLoop loop = new();
    private readonly FakeChannel channel = new();
    private readonly DravikComm comm;
    private readonly GameNetworkManager network;
    private readonly PrizeRoadManager roads;

    /// <summary>What the server says to anything; null: nothing.</summary>
    private FromServer? answer = RoadWith(points: 180, claimed: 1);
    private int asked, askedForWallet;

    public PrizeRoadTests()
    {
        comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(new ZelmoraDravikDeserializer()));
        network = new GameNetworkManager(comm, new ZelmoraBrevaneDeserializer());
        // Counts the messages that the wallet sends and gives the count back as the message's
        // number; nothing answers them.
        var wallet = new DefaultWyxServiceRemoteBackend(null, null, null, null, null) { SendMessageCallback = (_, _) => (ulong)++askedForWallet };
        roads = new PrizeRoadManager(comm, new Tiers(), new ServerTimestampConverter(comm), new WyxMessageReceiver(comm, wallet), new WyxViewContainer([]));
        // Has to be set before the connection is made below, as the login waits for its answer
        // too.
        channel.OnSent = message =>
        {
            if (message.CreateSessionRequest is not null) channel.Answer(new() { CreateSessionResponse = new() { UnixEpoch = (ulong)DateTimeOffset.UtcNow.ToUnixTimeSeconds() } });
            if (message.PrizeRoad is null) return;
            asked++;
            if (answer is not null) channel.Answer(new() { PrizeRoad = new() { PrizeRoadOpaqueData = answer.ToByteString() } });
        };
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
        // The track is static and outlives a test, so points added by another one would be counted
        // here.
        PrizeRoadPointsTrack.ResetPoints(Road);
    }

    public void Dispose()
    {
        comm.Dispose();
        loop.Dispose();
    }

    /// <summary>Three tiers, of 100, 250 and 450 points.</summary>
    private sealed class Tiers : IPrizeRoadDataProvider
    {
        /// <summary>
        /// Tier ids begin at 1: tier 2 reads index 1, which is 250. An id outside 1 to 3 throws.
        /// </summary>
        public int GetMaxPointsForTier(string prizeRoadId, uint tierId) => new[] { 100, 250, 450 }[tierId - 1];
        public IPrizeRoadReward CreateRewardForTier(string prizeRoadId, uint tierId) => new Prize();
        public bool ShouldResetOnClaim(string prizeRoadId) => true;

        private sealed class Prize : IPrizeRoadReward;
    }

    /// <summary>In any order, as the server likes.</summary>
    private static FromServer RoadWith(uint points, int claimed, ulong start = 0) => new()
    {
        GetPrizeRoadResponse = new()
        {
            Success = new()
            {
                PrizeRoadId = Road, Points = points, StartTimestamp = start, Prizes = { new uint[] { 3, 1, 2 }.Select(tier => new PrizeState { Tier = tier, Claimed = tier <= claimed }) },
            },
        },
    };

    /// <summary>
    /// What a claimed prize pays, packed as the bytes of a wallet message; the manager has to
    /// unpack it to tell the game of new currency.
    /// </summary>
    private static readonly ByteString Coins = new Wyx.Proto.FromServer { WalletUpdate = new() }.ToByteString();

    private static FromServer Claimed(uint tier) => new() { ClaimPrizeResponse = new() { Success = new() { PrizeRoadId = Road, UpdatedPrize = new() { Tier = tier, Claimed = true }, Details = Coins } } };

    /// <summary>
    /// The message carries the new total, not the gain; the manager returns the difference to the
    /// total it knew.
    /// </summary>
    private uint AddPoints(uint total) => roads.ReceiveAddPointsMessage(new FromServer { AddPointsResponse = new() { Success = new() { PrizeRoadId = Road, Points = total } } }.ToByteArray());

    private (bool Success, PrizeRoadState? State) Get(bool force = false) => loop.Run(roads.SendGetPrizeRoadRequest(Road, force));

    private (bool Success, PrizeRoadState? State) Claim() => loop.Run(roads.SendClaimRequest(Road));

    [Fact]
    public void PointsLeadToATierAndOnlyAClaimToTheNext()
    {
        var road = Get().State!;
        // Tier 1 is claimed, so tier 2 is current and counts from 100 to 250: 180 - 100 = 80 of
        // 150.
        Assert.Equal((80, 150, false), (road.CurrentTierDeltaPoints, road.CurrentTierDeltaMaxPoints, road.IsReadyToCollect()));
        // 250 - 180 = 70 and 500 - 250 = 250. A total that falls to 20 adds nothing, and not a
        // negative number that would wrap around in a uint.
        Assert.Equal((70u, 250u, 0u), (AddPoints(250), AddPoints(500), AddPoints(20)));
        // 70 + 250 + 0 = 320, kept for the user who earned them: another user id reads 0.
        Assert.Equal(320u, PrizeRoadPointsTrack.PointsAdded(Road));
        UserService.UserData = new UserData { UserId = "somebody else" };
        Assert.Equal(0u, PrizeRoadPointsTrack.PointsAdded(Road));
        // The total had reached 500, past the 450 of tier 3, yet without a claim tier 2 stays the
        // current one.
        Assert.Equal(2u, road.GetCurrentTierState()!.Tier);

        AddPoints(460);
        Assert.True(road.IsReadyToCollect());
        answer = Claimed(2);
        var counts = 0;
        // The dispatcher is shared by the whole process, so the subscriber is removed again below,
        // by the same owner object.
        EventDispatcher.GlobalInstance.AddSubscriber(CurrencyUpdater.CurrencyUpdateEventId, (_, _) => counts++, this);
        Assert.True(Claim().Success);
        // Tier 3 counts from 250 to 450: 460 - 250 = 210 of 200. The surplus is not cut off, and
        // the next prize is ready at once.
        Assert.Equal((210, 200, false, true), (road.CurrentTierDeltaPoints, road.CurrentTierDeltaMaxPoints, road.NeedsRefresh, road.IsReadyToCollect()));
        answer = Claimed(3);
        Claim();
        Assert.Equal(2, counts);
        EventDispatcher.GlobalInstance.RemoveSubscriber(this);
        Assert.Equal((true, false, true), (road.IsPrizeRoadCompleted(), road.IsReadyToCollect(), road.NeedsRefresh));
    }

    [Fact]
    public void TheRoadIsFetchedOnceUntilItChangesAndAFailureKeepsWhatWasKnown()
    {
        // An empty message adds nothing, and a claim on an unknown road fails without a request:
        // asked is still 1 after the fetch below.
        Assert.Equal((0u, false), (roads.ReceiveAddPointsMessage([]), Claim().Success));
        // Points of a road that nobody has asked for yet: it has no tiers.
        Assert.Equal(30u, AddPoints(30));
        Assert.Equal((false, 0), (roads.GetPrizeRoadState(Road)!.IsReadyToCollect(), roads.GetPrizeRoadState(Road)!.CurrentTierDeltaMaxPoints));

        answer = RoadWith(180, 1, start: (ulong)DateTimeOffset.UtcNow.ToUnixTimeSeconds() + 30);
        // The state made from points alone does not count as fetched, so this call does go to the
        // server.
        var (success, road) = Get();
        Assert.Equal((true, 1), (success, asked));
        Assert.Same(road, Get().State);
        // A road that begins with tier 2 is not accepted: the forced fetch reports failure and
        // hands back the road known before.
        answer = new() { GetPrizeRoadResponse = new() { Success = new() { PrizeRoadId = Road, Prizes = { new PrizeState { Tier = 2 } } } } };
        Assert.Equal((false, road), Get(force: true));
        // The claim is refused, but the prize that comes with the refusal is marked as claimed.
        // The road follows it and moves on to tier 3.
        answer = new() { ClaimPrizeResponse = new() { Failure = new() { UpdatedPrize = new() { Tier = 2, Claimed = true } } } };
        Assert.Equal((false, 3u), (Claim().Success, road!.GetCurrentTierState()!.Tier));

        // The road's start lies 30 seconds ahead. With the game's time stopped, the refresh must
        // still fall due within 32 seconds.
        Time.Scale = 0;
        Assert.True(loop.RunUntil(() => road.NeedsRefresh, limit: 32));
        answer = RoadWith(0, 0);
        Assert.NotSame(road, Get().State);

        network.CloseConnection();
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
        Assert.Null(roads.GetPrizeRoadState(Road));
    }

    [Fact]
    public void APrizeWhoseAnswerDoesNotComeMayBeThePlayersAllTheSame()
    {
        Get();
        answer = null;
        // Started but not yet run to its end: the request leaves while answer is null and stays
        // unanswered. The road set next is for the fetch that the manager makes after waiting in
        // vain, and it shows tier 2 as claimed.
        var claim = roads.SendClaimRequest(Road);
        answer = RoadWith(points: 260, claimed: 2);
        Assert.Equal(3u, loop.Run(claim, limit: 60).State!.GetCurrentTierState()!.Tier);
        // The prize's contents never arrived with an answer, so the wallet is asked for once to
        // bring the balance up to date.
        Assert.Equal(1, askedForWallet);
    }
}
