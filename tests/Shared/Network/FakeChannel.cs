using Dravik.UserProto;
using Foundation.Net;
using Protocols;

namespace Shared;

/// <summary>A channel without a socket: the test plays the backend. Every message still goes through bytes.</summary>
public sealed class FakeChannel : AbstractChannel
{
    private static readonly DravikMessageSerializer Client = DravikComm.CreateProtoMessageSerializer();

    private static readonly DravikServerSerializer Server =
        new(Envelope.Parser, FromClient.Parser, enableCompression: true, PacketHeaderType.FourBytesBigEndian);

    private bool isOpen;

    /// <summary>What the client sent.</summary>
    public List<FromClient> Sent { get; } = [];

    /// <summary>How often an opening still fails.</summary>
    public int FailingOpens { get; set; }

    public int Opens { get; private set; }

    public Action? OnOpening { get; set; }

    /// <summary>Answers a message of the client at once.</summary>
    public Action<FromClient>? OnSent { get; set; }

    public override bool IsOpen => isOpen;

    public override void Open(OpenResultCallback callback) => InvokeCallback(callback, OpenAsync().Result);

    public override Task<bool> OpenAsync()
    {
        Opens++;
        OnOpening?.Invoke();
        if (FailingOpens-- > 0)
            return Task.FromResult(false);
        isOpen = true;
        InvokeChannelStateChangedEvent(ChannelState.Open);
        return Task.FromResult(true);
    }

    public override void Close() => CloseWith(null);

    /// <summary>Closes as a broken link does.</summary>
    public void Break(string why = "broken") => CloseWith(why);

    public override void Send(object message, SendResultCallback? callback)
    {
        if (isOpen)
        {
            var received = (FromClient)((Envelope)Server.ReadObject(Client.WriteObject(message))!).FromClientMsg!;
            Sent.Add(received);
            InvokeMessageSentEvent(message);
            OnSent?.Invoke(received);
        }
        InvokeCallback(callback, message, isOpen);
    }

    public void Receive(FromServer message) =>
        InvokeMessageReceivedEvent(Client.ReadObject(Server.WriteObject(new Envelope { FromServerMsg = message }))!);

    /// <summary>Answers the message that the client sent last.</summary>
    public void Answer(FromServer message)
    {
        message.ClientContextId = Sent[^1].ContextId;
        Receive(message);
    }

    private void CloseWith(string? why)
    {
        if (!isOpen)
            return;
        isOpen = false;
        InvokeChannelCloseEvent(why is null ? ChannelCloseReason.NoError : new ChannelCloseReason(why));
    }
}
