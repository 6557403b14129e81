using Engine;
using Foundation.Net;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

/// <summary>The match protocol has no pings: a line that is dead but not closed shows only by its silence.</summary>
internal sealed class SilenceWatch
{
    /// <summary>Most is answered at once. Only for his opponent a player may have to wait: for 12 seconds at the entrance (the server's EntryTime), for 10 after a round.</summary>
    private const double LongestAnswerInSeconds = 20;

    /// <summary>Longer than any phase of a round, in which the server may have nothing to say.</summary>
    private const double LongestPhaseInSeconds = 90;

    private int received;
    private double since = Time.RealNow;

    /// <summary>From the beginning: the first round must come soon, however long the player takes for it.</summary>
    private bool isAsked = true;

    public SilenceWatch(IChannel channel) => channel.MessageReceived += (_, message) =>
    {
        if (message is not Envelope { MsgFromServer.EnterRoomResponse: not null }) Interlocked.Increment(ref received);
    };

    public void NoteSent()
    {
        if (isAsked) return;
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
