using Engine.Container;
using Foundation.Net;
using Google.Protobuf;

namespace Foundation.Economy;

/// <summary>Takes in wallet bytes that arrived inside some other message of the server.</summary>
public sealed class WyxMessageReceiver
{
    [Inject] private readonly DravikComm dravikComm = null!;
    [Inject] private readonly IWyxServiceBackend wyxServiceBackend = null!;

    public bool TryReceiveMessage(ByteString? wyxOpaqueData, IMessage message, out WyxUpdate? wyxUpdate)
    {
        wyxUpdate = null;
        if (wyxOpaqueData is null || wyxOpaqueData.IsEmpty || wyxServiceBackend is not IWyxServiceRemoteBackend backend) return false;
        wyxUpdate = backend.ReceiveMessage(0, wyxOpaqueData.ToByteArray(), dravikComm.GetContextForMessage(message) as string);
        return true;
    }
}
