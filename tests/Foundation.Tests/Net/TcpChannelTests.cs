/*
 * Opens a real TcpChannel to a TLS server on this machine and checks how it opens, closes, times
 * out and sends. Create has to come first: it builds the loop, the server and the channel and
 * connects the channel's events to a log. States are written by name, the end of a connection as
 * "wanted" or "unexpected" with its message, and the tests compare these lines. Because sockets
 * and threads are real, waiting is done with generous upper limits, and short pauses give a
 * surplus event the chance to appear.
 */
using Dravik.UserProto;
using Engine;
using Foundation.Net;
using Protocols;

namespace Foundation.Tests.Net;

public class TcpChannelTests : IDisposable
{
    /// <summary>
    /// Events can arrive from other threads, so Write and HasClosed take the lock of this list.
    /// </summary>
    private readonly List<string> log = [];
    private GameLoop? loop;
    private TlsBackend? backend;
    private TcpChannel? channel;

    /// <summary>
    /// The client goes before the server and the loop last. A field is still null if the test
    /// failed before or within Create.
    /// </summary>
    public void Dispose()
    {
        channel?.Dispose();
        backend?.Dispose();
        loop?.Dispose();
    }

    /// <summary>
    /// Without a fingerprint the channel trusts the one of the server just started. The timeout is
    /// in milliseconds, and withHandshake: false gives a server that accepts but leaves TLS
    /// unanswered.
    /// </summary>
    private TcpChannel Create(int readTimeout = 20_000, string? fingerprint = null, bool withHandshake = true)
    {
        loop = new GameLoop();
        backend = new TlsBackend(withHandshake);
        var serializer = new DravikMessageSerializer(Envelope.Parser, FromServer.Parser, PacketHeaderType.FourBytesBigEndian);
        channel = new TcpChannel("localhost", backend.Port, serializer, useSsl: true, readTimeout)
        {
            TrustedFingerprint = fingerprint ?? backend.Fingerprint,
        };
        channel.ChannelStateChanged += (_, state) => Write($"{state}");
        channel.ChannelClosed += (_, reason) => Write(reason.Unexpected ? $"unexpected: {reason.ErrorMessage}" : "wanted");
        return channel;
    }

    private void Write(string line)
    {
        lock (log) log.Add(line);
    }

    /// <summary>
    /// Waits for the line with the reason and not for the state "Closed", which is logged before
    /// it. Otherwise a test could read the log one line too early.
    /// </summary>
    private bool HasClosed()
    {
        lock (log) return log.Exists(line => line == "wanted" || line.StartsWith("unexpected"));
    }

    private void Ask(string userId) =>
        channel!.Send(new Envelope { FromClientMsg = new FromClient { GetUserProfileRequest = new() { UserId = userId } } }, null);

    /// <summary>
    /// The server fills its list on its own threads, so the count is read under the list's lock.
    /// </summary>
    private bool HasReceived(int count) => SpinWait.SpinUntil(() => { lock (backend!.Received) return backend.Received.Count == count; }, 30_000);

    private bool Open() => loop!.Run(channel!.OpenAsync(), realTime: true);

    /// <summary>
    /// A second opening during the first returns false without a line of its own, and a second
    /// Close adds nothing. Afterwards the same channel can be opened again.
    /// </summary>
    [Fact]
    public void OpeningAndClosingAreToldOnce()
    {
        Create();
        var opening = channel!.OpenAsync();
        Assert.False(loop!.Run(channel.OpenAsync()));
        Assert.True(loop.Run(opening, realTime: true));

        channel.Close();
        channel.Close();
        Thread.Sleep(50);
        Assert.Equal(["Opening", "Open", "Closing", "Closed", "wanted"], log);

        Assert.True(Open());
    }

    [Fact]
    public void AChannelThatIsClosedWhileItOpensStaysClosed()
    {
        Create();
        // The handler already closes at the first change of state, which is "Opening", so the
        // connection is given up before it exists.
        ChannelStateChangedEventHandler close = (opening, _) => opening.Close();
        channel!.ChannelStateChanged += close;
        Assert.False(Open());
        Assert.False(channel.IsOpen);
        Assert.Equal("wanted", log[^1]);

        channel.ChannelStateChanged -= close;
        Assert.True(Open());
    }

    /// <summary>
    /// An end that comes from the server counts as unexpected, and it is told once.
    /// </summary>
    [Fact]
    public void AServerThatClosesIsNoticed()
    {
        Create();
        Open();
        // Only a server that has read everything ends the stream in order.
        Ask("a");
        Assert.True(HasReceived(1));
        backend!.CloseClients();
        Assert.True(SpinWait.SpinUntil(HasClosed, 30_000));
        Thread.Sleep(50);
        Assert.Equal(["Opening", "Open", "Closing", "Closed", "unexpected: Server Disconnect Socket"], log);
        Assert.False(channel!.IsOpen);
    }

    [Fact]
    public void ASilentServerIsGivenUp()
    {
        Create(readTimeout: 3_000);
        Assert.True(Open());
        Assert.True(SpinWait.SpinUntil(HasClosed, 30_000));
        Assert.StartsWith("unexpected: ", log[^1]);
        // The timeout has to strike on the open channel; a failed opening would also begin with
        // "unexpected: ".
        Assert.DoesNotContain("Failed to Open Channel", log[^1]);
    }

    [Fact]
    public void APeerThatNeverAnswersTheHandshakeHoldsUpNoFrame()
    {
        Create(readTimeout: 3_000, withHandshake: false);
        var opening = channel!.OpenAsync();
        var frames = 0;
        // The condition becomes true at its seventh check, or earlier if the opening completes.
        // Since the opening must still be pending then, the loop was not blocked by the handshake.
        loop!.RunUntil(() => frames++ > 5 || opening.IsCompleted, realTime: true);
        Assert.False(opening.IsCompleted);
        Assert.False(loop.Run(opening, realTime: true));
        Assert.StartsWith("unexpected: Failed to Open Channel", log[^1]);
    }

    /// <summary>
    /// The given fingerprint replaces the server's own as the trusted one, so the certificate does
    /// not match and the opening fails.
    /// </summary>
    [Fact]
    public void AnotherCertificateIsRefused()
    {
        Create(fingerprint: new string('0', 64));
        Assert.False(Open());
        Assert.StartsWith("unexpected: Failed to Open Channel", log[^1]);
    }

    [Fact]
    public void AMessageThatCannotBeWrittenEndsTheConnection()
    {
        Create();
        Open();
        channel!.Serializer = new BrokenSerializer(channel.Serializer!);
        // Starts as true so that a callback that never comes fails the test as well. The callback
        // has to run within Send, for the result is read right after it.
        var sent = true;
        channel.Send("message", (_, _, success) => sent = success);
        Assert.False(sent);
        Assert.Equal("unexpected: broken", log[^1]);
    }

    /// <summary>
    /// Each sender writes texts of 0 to 499 times its own letter, so frames of many lengths
    /// compete. If two were mixed, messages would be damaged or missing from the 2000.
    /// </summary>
    [Fact]
    public void FramesOfSeveralSendersStayApart()
    {
        Create();
        Open();
        const int senders = 4, each = 500;
        Parallel.For(0, senders, new ParallelOptions { MaxDegreeOfParallelism = senders }, sender =>
        {
            for (var i = 0; i < each; i++)
                Ask(new string((char)('a' + sender), i));
        });

        Assert.True(HasReceived(senders * each));
        // The empty text of each sender has no first letter and falls into the group with key 0,
        // which is left out. That leaves 499 for each letter.
        Assert.All(backend!.Received.GroupBy(message => message.GetUserProfileRequest.UserId.FirstOrDefault()).Where(group => group.Key != 0),
            group => Assert.Equal(each - 1, group.Count()));
        Assert.DoesNotContain(log, line => line.StartsWith("unexpected"));
    }

    /// <summary>
    /// Fails at writing only. Reading is passed on to the real serializer, so the receiving side
    /// gives no other reason to close.
    /// </summary>
    private sealed class BrokenSerializer(IStreamSerializer reading) : IStreamSerializer
    {
        public void WriteObject(object message, Stream stream) => throw new IOException("broken");

        public object? ReadObject(Stream stream) => reading.ReadObject(stream);
    }
}
