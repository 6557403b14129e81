using Foundation.Net;
using Google.Protobuf;
using Protocols;

namespace Game.Tests.Session;

/// <summary>A channel without a socket for any protocol: every message goes through bytes, and the test sees the frames.</summary>
public sealed class BytesChannel(CommonMessageSerializer client) : AbstractChannel
{
    private bool isOpen;

    public List<byte[]> Sent { get; } = [];

    public override bool IsOpen => isOpen;

    public override void Open(OpenResultCallback callback) => InvokeCallback(callback, OpenAsync().Result);

    public override Task<bool> OpenAsync()
    {
        isOpen = true;
        InvokeChannelStateChangedEvent(ChannelState.Open);
        return Task.FromResult(true);
    }

    public override void Close()
    {
        if (!isOpen) return;
        isOpen = false;
        InvokeChannelCloseEvent(ChannelCloseReason.NoError);
    }

    public override void Send(object message, SendResultCallback? callback)
    {
        Sent.Add(client.WriteObject(message));
        InvokeCallback(callback, message, isOpen);
    }

    /// <summary>Reads until the serializer has nothing more.</summary>
    public void Receive(byte[] frame)
    {
        using var stream = new MemoryStream(frame);
        while (client.ReadObject(stream) is IMessage message) InvokeMessageReceivedEvent(message);
    }
}
