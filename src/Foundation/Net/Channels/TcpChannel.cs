using Engine;
using Protocols;

namespace Foundation.Net;

/// <summary>A channel over TCP, with or without TLS. One background thread reads as long as the connection lives.</summary>
public sealed class TcpChannel(string host, int port, bool useSsl, int readStreamTimeoutInMilliseconds) : AbstractChannel
{
    /// <summary>So many reads in a row may give nothing before the other end counts as gone.</summary>
    private const int MaxEmptyReads = 100;

    private const string Disconnected = "Server Disconnect Socket";

    // Two locks: a close must never wait for a blocked write.
    private readonly Lock stateLock = new();
    private readonly Lock sendLock = new();

    private volatile TcpConnection? connection;
    private int tryingToOpen;
    private volatile bool tryingToClose;

    public TcpChannel(string host, int port, IStreamSerializer serializer, bool useSsl, int readStreamTimeoutInMilliseconds)
        : this(host, port, useSsl, readStreamTimeoutInMilliseconds) => Serializer = serializer;

    public string Hostname { get; } = host;

    public int Port { get; } = port;

    public bool UseSsl { get; } = useSsl;

    /// <summary>A silent peer is given up after this time; 0 or less: never.</summary>
    public int ReadStreamTimeoutInMilliseconds { get; } = readStreamTimeoutInMilliseconds;

    /// <summary>The only certificate that this channel accepts, as its SHA-256 in hexadecimal. Null: any that the platform finds valid.</summary>
    public string? TrustedFingerprint { get; init; }

    /// <summary>The server that answered last has another certificate than the trusted one.</summary>
    public bool IsPeerForeign { get; internal set; }

    public override bool IsOpen
    {
        get
        {
            if (connection is not { Stream: not null } current)
                return false;
            if (current.HasPeer())
                return true;
            if (!tryingToClose)
                CloseInternal(current, new ChannelCloseReason("Server not found!"));
            return false;
        }
    }

    /// <summary>For a peer that turns out to send something regularly. Holds from the next message on.</summary>
    public void GiveUpAfter(int millisecondsOfSilence) => connection?.Stream?.ReadTimeout = millisecondsOfSilence;

    public override void Open(OpenResultCallback callback)
    {
        ArgumentNullException.ThrowIfNull(callback);
        if (CanOpenChannel())
            OpenConnection(callback).Forget();
    }

    public override Task<bool> OpenAsync() => CanOpenChannel() ? OpenConnection(null) : Task.FromResult(false);

    public override void Close()
    {
        tryingToClose = true;
        CloseInternal(connection, ChannelCloseReason.NoError);
    }

    public override void Send(object message, SendResultCallback? callback)
    {
        if (!IsOpen || connection is not { Stream: { } stream } current)
        {
            InvokeCallback(callback, message, false);
            Close();
            return;
        }

        try
        {
            lock (sendLock)
            {
                Serializer!.WriteObject(message, stream);
                stream.Flush();
            }
            InvokeMessageSentEvent(message);
        }
        catch (Exception failure)
        {
            InvokeCallback(callback, message, false);
            CloseInternal(current, GetCloseReason(failure));
            return;
        }
        InvokeCallback(callback, message, true);
    }

    private TimeSpan OpeningLimit =>
        ReadStreamTimeoutInMilliseconds >= 1 ? TimeSpan.FromMilliseconds(ReadStreamTimeoutInMilliseconds) : Timeout.InfiniteTimeSpan;

    private bool CanOpenChannel() => !IsOpen && Interlocked.Exchange(ref tryingToOpen, 1) == 0;

    private async Task<bool> OpenConnection(OpenResultCallback? callback)
    {
        TcpConnection? opening = null;
        try
        {
            tryingToClose = false;
            InvokeChannelStateChangedEvent(ChannelState.Opening);
            connection = opening = new TcpConnection();

            // Off the main thread, and not for ever: a peer that accepts and then stays silent must not hold up the game.
            var opened = Task.Run(() => opening.Open(this));
            opened.ContinueWith(static late => _ = late.Exception, TaskContinuationOptions.OnlyOnFaulted).Forget();
            await opened.WaitAsync(OpeningLimit).ConfigureAwait(false);
            return Start(opening, callback);
        }
        catch (Exception failure)
        {
            Log.Warning($"No connection to {Hostname}:{Port}: {(IsPeerForeign ? "its certificate is not the trusted one." : failure.Message)}");
            CloseInternal(opening, callback is null ? new ChannelCloseReason("Failed to Open Channel " + failure.Message) : ChannelCloseReason.NoError);
            InvokeCallback(callback, false);
            return false;
        }
        finally
        {
            if (connection != opening)
                opening?.Dispose();
            tryingToOpen = 0;
        }
    }

    private bool Start(TcpConnection opened, OpenResultCallback? callback)
    {
        // Whoever closes a channel that is just opening means that opening too.
        var success = !tryingToClose && IsOpen;
        if (!success)
            CloseInternal(opened, tryingToClose ? ChannelCloseReason.NoError : new ChannelCloseReason("Server not found!"));
        InvokeCallback(callback, success);
        lock (stateLock)
        {
            if (connection != opened)
                return false;
            InvokeChannelStateChangedEvent(ChannelState.Open);
        }
        new Thread(() => ReadDataLoop(opened)) { IsBackground = true, Name = $"Receive {Hostname}:{Port}" }.Start();
        return true;
    }

    private void ReadDataLoop(TcpConnection current)
    {
        try
        {
            if (ReadUntilClosed(current) is { } reason)
                CloseInternal(current, reason);
        }
        catch (Exception failure)
        {
            // Whatever left this thread would end the program.
            Log.Exception(failure, $"telling that {Hostname}:{Port} closed");
        }
    }

    /// <summary>Gives no reason when the connection was closed from this side.</summary>
    private ChannelCloseReason? ReadUntilClosed(TcpConnection current)
    {
        var emptyReads = 0;
        while (current.Client.Connected)
        {
            if (tryingToClose)
                return null;

            object? message;
            try
            {
                message = Serializer!.ReadObject(current.Stream!);
            }
            catch (Exception failure)
            {
                return TcpConnection.IsClosedLocally(failure) ? ChannelCloseReason.NoError : GetCloseReason(failure);
            }

            if (connection != current)
                return null;
            if (message is null)
            {
                if (!current.HasPeer(waitForData: true) || ++emptyReads == MaxEmptyReads)
                    return new ChannelCloseReason(Disconnected);
                continue;
            }
            emptyReads = 0;
            if (TryDeliver(message) is { } failed)
                return GetCloseReason(failed);
        }
        // A write has found the connection dead.
        return new ChannelCloseReason(Disconnected);
    }

    private Exception? TryDeliver(object message)
    {
        try
        {
            InvokeMessageReceivedEvent(message);
            return null;
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"handling a message from {Hostname}:{Port}");
            return failure;
        }
    }

    private ChannelCloseReason GetCloseReason(Exception failure) =>
        new(tryingToClose ? "Connection was closed requested by client." : failure.Message);

    /// <summary>Whoever comes first closes; for everybody else the connection is no longer the current one.</summary>
    private void CloseInternal(TcpConnection? current, ChannelCloseReason reason)
    {
        if (current is null || Interlocked.CompareExchange(ref connection, null, current) != current)
            return;
        try
        {
            lock (stateLock)
            {
                InvokeChannelStateChangedEvent(ChannelState.Closing);
                current.Client.Dispose();
                InvokeChannelStateChangedEvent(ChannelState.Closed);
            }
            InvokeChannelCloseEvent(reason);
        }
        finally
        {
            current.Dispose();
        }
    }
}
