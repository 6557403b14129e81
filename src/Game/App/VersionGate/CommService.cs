using Foundation.Net;
using Google.Protobuf;

namespace Game.App;

/// <summary>A version check that one question to a server answers.</summary>
public abstract class CommService<TRequest, TResponse>(NetworkComm networkComm) : IVersionValidation
    where TRequest : class, IMessage where TResponse : class, IMessage
{
    /// <summary>A check has had its answer.</summary>
    public bool IsChecked { get; protected set; }

    public abstract Task<UpgradeType> CheckVersion();

    public abstract Task<UpgradeType> CheckVersion(Func<string, string> minVersionDelegate, Func<string, string> incentivizedVersionDelegate);

    /// <summary>Null when the request could not be sent, or the connection closed first.</summary>
    protected Task<TResponse?> SendRequestAsync(TRequest request) => networkComm.SendRequestAsync<TResponse>(request);
}
