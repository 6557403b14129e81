using Google.Protobuf;
using Protocols;

namespace Dravik.UserProto;

public sealed partial class Envelope : ICommonEnvelope
{
    private FromClient? cachedFromClient;
    private FromServer? cachedFromServer;

    /// <summary>Takes a <see cref="FromClient"/> of this protocol; anything else leaves it empty.</summary>
    public IMessage? FromClientMsg
    {
        get => cachedFromClient;
        set => cachedFromClient = value as FromClient;
    }

    /// <summary>Takes a <see cref="FromServer"/> of this protocol; anything else leaves it empty.</summary>
    public IMessage? FromServerMsg
    {
        get => cachedFromServer;
        set => cachedFromServer = value as FromServer;
    }
}
