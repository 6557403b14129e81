/*
 * Checks what TrophyRoadManager makes of the server's road: which milestones are open, claimed or
 * locked, which stadium is news, and when the road is fetched again. The constructor signs in a
 * new user and connects over a FakeChannel, whose OnSent answers from the state field; null there
 * makes the answer a failure. Ask fetches through the manager, while AddPoints hands it a match
 * result directly. The manager updates the TrophyRoadData it gave out, so a test can go on reading
 * the same object.
 */
using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Net;
using Game.App;
using Game.Progression;
using Game.Session;
using Google.Protobuf;
using VyTrophyRoad.Proto;
using Answer = VyTrophyRoad.Proto.FromServer;
using Road = VyTrophyRoad.Proto.TrophyRoad;

namespace Game.Tests.Progression;

public sealed class TrophyRoadTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly FakeChannel channel = new();
    private readonly DravikComm comm;
    private readonly GameNetworkManager network;
    private readonly TrophyRoadManager road;

    /// <summary>Null: the server has nothing to say.</summary>
    private Road? state = new() { Points = 450, HighestPoints = 1200, RewardsPointsAvailable = { 500 } };
    private int asked;

    public TrophyRoadTests()
    {
        LocalPersistenceService.SetBasePath();
        // The current user is static. A new id for each test keeps it clear of what is stored for
        // another test's player; Dispose signs him out again.
        UserService.UserData = new UserData { UserId = Guid.NewGuid().ToString("N") };
        comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(new ZelmoraDravikDeserializer()));
        network = new GameNetworkManager(comm, new ZelmoraBrevaneDeserializer());
        road = new TrophyRoadManager(comm, new Milestones(), new WyxMessageReceiver(comm, new DefaultWyxServiceRemoteBackend(null, null, null, null, null)), new WyxViewContainer([]), null!);
        channel.OnSent = message =>
        {
            if (message.CreateSessionRequest is not null) channel.Answer(new() { CreateSessionResponse = new() });
            if (message.TrophyRoad is null) return;
            // Counts claims as well as fetches, and both get a GetTrophyRoadResponse.
            asked++;
            var answer = state is null ? new GetTrophyRoadResponse { Failure = new() } : new GetTrophyRoadResponse { State = state };
            channel.Answer(new() { TrophyRoad = new() { TrophyRoadOpaqueData = new Answer { GetTrophyRoadResponse = answer }.ToByteString() } });
        };
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
    }

    public void Dispose()
    {
        UserService.UserData = null;
        comm.Dispose();
        loop.Dispose();
    }

    /// <summary>Stadiums at 0, 400 and 1000 points, rewards between them.</summary>
    private sealed class Milestones : ITrophyRoadDataProvider
    {
        /// <summary>
        /// The same new list whatever the arguments, in rising order and with a last stadium at
        /// 2000. What is locked or claimed is therefore decided by the manager from the server's
        /// state.
        /// </summary>
        public List<ITrophyRoadMilestone> GetMilestonesDataFromConfig(uint points, IReadOnlyCollection<uint> claimableRewards) =>
        [
            Stadium(0), Reward(100), Stadium(400), Reward(500), Reward(700), Stadium(1000), Reward(1500), Stadium(2000),
        ];

        private static TrophyRoadStadiumMilestone Stadium(uint points) => new() { PointsRequired = points, TierId = $"tier {points}" };

        private static TrophyRoadRewardMilestone Reward(uint points) => new() { PointsRequired = points };
    }

    private TrophyRoadData? Ask()
    {
        using var source = new CancellationTokenSource();
        var data = loop.Run(road.GetTrophyRoadStateAsync(source));
        // Without data the manager has to cancel the caller's source, and with data it must leave
        // it alone.
        Assert.Equal(data is null, source.IsCancellationRequested);
        return data;
    }

    private int AddPoints(int won, Road? now) => road.ReceiveAddPointsMessage(new Answer { AddPointsUpdate = new() { DeltaPoints = won, State = now } }.ToByteArray());

    [Fact]
    public void AfterALossWhatWasReachedStaysOpen()
    {
        var data = Ask()!;
        Assert.Equal("tier 400", data.CurrentTier);
        // The interval runs from behind the current stadium, 400, up to and including the next
        // one, 1000.
        Assert.Equal([500, 700, 1000], data.GetCurrentMilestonesInterval().Select(m => m.PointsRequired));
        // Locked goes by the highest points, 1200, and not by the present 450: 700 and 1000 stay
        // open.
        Assert.Equal([1500, 2000], data.Milestones.Where(m => m.IsLocked).Select(m => m.PointsRequired));
        // Only the reward at 500 is listed as available. Those at 100 and 700 count as claimed,
        // and so do the stadiums that were reached.
        Assert.Equal([500], data.Milestones.Where(m => !m.IsLocked && !m.IsClaimed).Select(m => m.PointsRequired));
        Assert.Equal(500u, ShownFirst());

        // Back over 1000 for the second time: that stadium is no news.
        Assert.Equal(600, AddPoints(600, new() { Points = 1050, HighestPoints = 1200 }));
        Assert.Equal(("tier 1000", false), (data.CurrentTier, data.NewStadiumMilestone));
        // A result without a state still returns its points, here a loss of 5.
        Assert.Equal(-5, AddPoints(-5, null));
        // The highest points rise from 1200 to 2000 and reach a stadium for the first time, which
        // makes it news.
        AddPoints(950, new() { Points = 2000, HighestPoints = 2000 });
        Assert.True(data.NewStadiumMilestone);
        // The road shows that one, wherever he plays by now.
        AddPoints(-1600, new() { Points = 400, HighestPoints = 2000 });
        Assert.Equal(2000u, ShownFirst());

        uint ShownFirst() => data.ReversedMilestones[TrophyRoadWindow.GetMilestoneIndex(data)].PointsRequired;
    }

    [Fact]
    public void EachSessionFetchesTheRoadOnceAndAFailureKeepsTheFormerState()
    {
        var first = Ask();
        Assert.Same(first, Ask());
        Assert.Equal(1, asked);

        network.CloseConnection();
        loop.Run(network.ConnectToDravikAndCreateSessionAsync());
        state = null;
        // A new session asks again. The server fails, and the same user gets the former object
        // back.
        Assert.Same(first, Ask());
        // Somebody else signs in.
        UserService.UserData = new UserData { UserId = Guid.NewGuid().ToString("N") };
        // For another user a failure leaves nothing to fall back on.
        Assert.Null(Ask());
        // What his last match brought comes before his road is known, and tells nothing of the other one's.
        AddPoints(30, new() { Points = 2000, HighestPoints = 2000 });
        Assert.False(new TrophyRoadPersistence().NewStadiumUnlocked);
        state = new() { Points = 0 };
        Assert.Equal("tier 0", Ask()!.CurrentTier);
        // The first fetch, the failed one after the reconnect, and two for the new user, of which
        // one failed. The repeated call in the first session sent nothing.
        Assert.Equal(4, asked);
        // No answer to a claim: the prize may be the player's all the same.
        Assert.False(loop.Run(road.TryCollectReward(0)));
        Ask();
        Assert.Equal(6, asked);
    }
}
