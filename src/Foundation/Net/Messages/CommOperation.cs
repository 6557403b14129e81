using Foundation.Core;

namespace Foundation.Net;

/// <summary>Something that is put together first and then done over a connection, which it does not keep alive.</summary>
public abstract class CommOperation(NetworkComm comm)
{
    private readonly WeakReference<NetworkComm> comm = new(comm);

    /// <summary>Null when the connection object is gone.</summary>
    internal NetworkComm? FindComm() => comm.GetTarget();
}
