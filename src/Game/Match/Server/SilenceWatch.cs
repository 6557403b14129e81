using Engine;
using Foundation.Net;
using Google.Protobuf;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

/// <summary>A line that is dead but not closed shows only by its silence: soon where the server sends pings, else when something must have been said.</summary>
internal sealed class SilenceWatch
{
    /// <summary>Whatever a player asks is answered at once. Only at the entrance he may have to wait for his opponent: for 12 seconds (the server's EntryTime).</summary>
    private const double LongestAnswerInSeconds = 20;

    /// <summary>Our own server sends one every 5 seconds.</summary>
    private const int LongestPauseOfPingsInMilliseconds = 20_000;

    /// <summary>Longer than any phase of a round, in which the server may have nothing to say.</summary>
    private const double LongestPhaseInSeconds = 90;

    private int received;
    private double since = Time.RealNow;

    /// <summary>From the beginning: the first round must come soon, however long the player takes for it.</summary>
    private bool isAsked = true;

    public SilenceWatch(TcpChannel channel) => channel.MessageReceived += (_, message) =>
    {
        switch ((message as Envelope)?.MsgFromServer?.MsgCase)
        {
            case FromServer.MsgOneofCase.Ping:
                channel.GiveUpAfter(LongestPauseOfPingsInMilliseconds);
                break;
            case not FromServer.MsgOneofCase.EnterRoomResponse:
                Interlocked.Increment(ref received);
                break;
        }
    };

    public void NoteSent(IMessage message)
    {
        // After a round the server waits for the other player.
        if (isAsked || message is RoundAnimationFinished) return;
        (isAsked, since) = (true, Time.RealNow);
    }

    /// <summary>Ends when the server must have been heard again, but was not.</summary>
    public async Task WaitForSilenceAsync(CancellationToken cancellation)
    {
        while (Time.RealNow - since < (isAsked ? LongestAnswerInSeconds : LongestPhaseInSeconds))
        {
            await Wait.Seconds(1, cancellation, TimeKind.Unscaled);
            if (Interlocked.Exchange(ref received, 0) > 0) (isAsked, since) = (false, Time.RealNow);
        }
    }
}
