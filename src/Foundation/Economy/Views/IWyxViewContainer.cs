using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;

namespace Foundation.Economy;

/// <summary>Shows the player what a wallet update brought, chosen by the types of the changed products.</summary>
public interface IWyxViewHandler
{
    bool CanOpen(IReadOnlyList<string> types);
    Task Open(IReadOnlyCollection<IProductPropertyValue> changes);
}

/// <summary>The same for a message that the server attached to the update, chosen by the messages' type URLs.</summary>
public interface IWyxContextDataViewHandler
{
    bool CanOpen(IReadOnlyList<string> messagesTypes);
    Task Open(Any message);
}

/// <summary>Starts the presentations of a wallet update one after another.</summary>
public interface IWyxViewContainer
{
    Task Open(ByteString? wyxOpaqueData, IMessage message);
    Task Open(WyxUpdate? wyxUpdate);
    Task Open(IReadOnlyCollection<byte[]>? contextData);
    Task Open(IReadOnlyCollection<IProductPropertyValue> changes);
}
