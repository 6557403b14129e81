using Protocols;

namespace Dravik.UserProto;

public sealed partial class FromClient
{
    /// <summary>The message id in <c>context_id</c>; 0 when there is none.</summary>
    public ulong ContextIdInteger
    {
        get => MessageId.Read(ContextId);
        set => ContextId = MessageId.Write(value);
    }
}

public sealed partial class FromServer
{
    /// <summary>The id of the message that this one answers; 0 when it answers none.</summary>
    public ulong ContextIdInteger
    {
        get => MessageId.Read(ClientContextId);
        set => ClientContextId = MessageId.Write(value);
    }
}
