using Foundation.Net;

namespace Game.Match.Server;

/// <summary>Hears one kind of message of the match that was entered last, until it is disposed.</summary>
public abstract class PvPResponseHandler : IDisposable
{
    private MessagesListenerHandle? listener;

    public virtual void Dispose() => listener?.Unregister();

    protected void Listen<T>(ZelmoraGameServer gameServer, Action<T> callback) =>
        listener = gameServer.GameServerComm!.CreateMessageListener(callback).Register();
}
