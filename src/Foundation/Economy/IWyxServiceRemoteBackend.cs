namespace Foundation.Economy;

/// <summary>The server's end of the wallet as the client sees it.</summary>
public interface IWyxServiceBackend
{
    /// <summary>True when the transaction's claims limit is used up.</summary>
    bool HasTransactionReachedLimit(ITransaction transaction);
}

public interface IWyxServiceRemoteBackend : IWyxServiceBackend
{
    /// <summary>Sends bytes of the wallet protocol with a context text and gives the message id; set by the start-up.</summary>
    Func<byte[], string?, ulong>? SendMessageCallback { set; }

    /// <summary>Takes one server message of the wallet protocol in; the wallet has changed when this returns.</summary>
    /// <param name="messageId">The request that this answers; 0 for what the server sent by itself.</param>
    WyxUpdate? ReceiveMessage(ulong messageId, byte[] messageData, string? context);
}
