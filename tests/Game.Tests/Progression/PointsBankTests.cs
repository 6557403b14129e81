/*
 * Checks when PointsBankManager fetches the bank from the server, when it answers from what it
 * holds, and how it counts the time to the refill. The constructor loads the tables, opens a
 * FakeChannel and answers the login by hand; after that a test sets OnSent to play the server.
 * Requests run to their end on the loop of ConfigStage, whose clock a test can replace.
 */
using Dravik.UserProto;
using Foundation.Config;
using Foundation.Net;
using Game.Progression;
using Google.Protobuf;
using Zelmora.Dravik.UserProto;

namespace Game.Tests.Progression;

public sealed class PointsBankTests : ConfigStage
{
    private readonly FakeChannel channel = new();
    private readonly DravikComm comm;

    public PointsBankTests()
    {
        Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true);
        comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(new ZelmoraDravikDeserializer()));
        Loop.Run(comm.OpenChannelAsync());
        comm.CreateSession(new CreateSessionRequest(), _ => { }, _ => { });
        channel.Answer(new FromServer { CreateSessionResponse = new() });
    }

    public override void Dispose()
    {
        comm.Dispose();
        base.Dispose();
    }

    /// <summary>A match that ended while the line was lost took points out of the bank.</summary>
    [Fact]
    public void TheBankIsAskedForOnceInASession()
    {
        var points = 45u;
        // Reads points only when a request goes out, so a second 45 after the change to 30 proves
        // that none was sent.
        channel.OnSent = _ => channel.Answer(Bank(points, DateTime.UtcNow.AddHours(1)));
        var bank = new PointsBankManager(comm, new ZelmoraRequestService(comm), new ServerTimestampConverter(comm));
        uint Points() => Loop.Run(bank.GetPointsBank()).PointsBank.CurrentPoints;

        Assert.Equal(45u, Points());
        points = 30;
        Assert.Equal(45u, Points());
        // The player's own clock is an hour ahead.
        channel.Receive(new FromServer { CreateSessionResponse = new() { UnixEpoch = DateTimeOffset.UtcNow.AddHours(-1).ToUnixTimeSeconds() } });
        Assert.Equal(30u, Points());
        // The refill is stamped an hour past local time, and the server's clock is an hour behind
        // that: 2 * 3600 = 7200 seconds.
        Assert.InRange(bank.GetTimeLeftInSeconds(), 7100, 7201);
    }

    /// <summary>It showed a day until the next refill, which never takes longer than hours.</summary>
    [Fact]
    public void AClockThatIsSetBackHasTheBankAskedForAgain()
    {
        var (now, asked) = (DateTime.UtcNow, 0);
        Loop.Clock.UtcNow = () => now;
        channel.OnSent = _ =>
        {
            asked++;
            channel.Answer(Bank(45, now.AddHours(1)));
        };
        var bank = new PointsBankManager(comm, new ZelmoraRequestService(comm), new ServerTimestampConverter(comm));
        Loop.Run(bank.GetPointsBank());
        // The refill that is held would now lie 25 hours ahead. That makes the second call ask
        // again; the third is answered from the new bank.
        now = now.AddDays(-1);
        Loop.Run(bank.GetPointsBank());
        Loop.Run(bank.GetPointsBank());
        Assert.Equal(2, asked);
        Assert.InRange(bank.GetTimeLeftInSeconds(), 3598, 3600);
    }

    /// <summary>New content arrives after the login that the state begins with.</summary>
    [Fact]
    public void ABankGrowsWithNewTables()
    {
        var bank = new PointsBankState();
        // The state exists before the table is rewritten, so 80 shows that MaxPoints is not fixed
        // at construction. The cache has to be cleared for the new file to be read.
        File.WriteAllText(Table(Content, "PointsBankSettings"), """[{ "id": 0, "max_points": 80, "replenish_amount": 10 }]""");
        ConfigurationService.ClearEntireCache();
        Assert.Equal(80, bank.MaxPoints);
    }

    private static FromServer Bank(uint points, DateTime refill) => new()
    {
        GameSpecific = new()
        {
            GameOpaqueData = new FromServerExtension
            {
                GetPointsBankResponse = new() { Success = new() { CurrentPoints = points, ReplenishTimestamp = new DateTimeOffset(refill).ToUnixTimeSeconds() } },
            }.ToByteString(),
        },
    };
}
