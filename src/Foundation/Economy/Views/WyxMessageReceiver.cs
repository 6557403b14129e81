using Engine;
using Foundation.Net;
using Google.Protobuf;

namespace Foundation.Economy;

/// <summary>The one way for wallet bytes into the wallet, whichever message of the server brought them.</summary>
public sealed class WyxMessageReceiver(DravikComm dravikComm, IWyxServiceBackend wyxServiceBackend)
{
    /// <summary>True when there were bytes and the wallet has taken them in.</summary>
    /// <param name="message">The message that carried the bytes.</param>
    /// <param name="wyxUpdate">What changed; null when there is nothing to tell.</param>
    /// <param name="answeredId">The request of the wallet itself that is answered; 0 for bytes in answers to anything else.</param>
    public bool TryReceiveMessage(ByteString? wyxOpaqueData, IMessage message, out WyxUpdate? wyxUpdate, ulong answeredId = 0)
    {
        wyxUpdate = null;
        if (wyxOpaqueData is null || wyxOpaqueData.IsEmpty || wyxServiceBackend is not IWyxServiceRemoteBackend backend) return false;
        try
        {
            wyxUpdate = backend.ReceiveMessage(answeredId, wyxOpaqueData.ToByteArray(), dravikComm.GetContextForMessage(message) as string);
            return true;
        }
        catch (InvalidProtocolBufferException failure)
        {
            // The rest of the answer holds: what it grants stands at the server, and the next session brings the whole wallet.
            Log.Error($"{message.Descriptor.Name} brought a damaged wallet message: {failure.Message}");
            return false;
        }
    }

    /// <summary>For requests that got no answer: what they were to bring may have been granted all the same.</summary>
    public void RequestWalletState() => wyxServiceBackend.RequestWalletState();
}
