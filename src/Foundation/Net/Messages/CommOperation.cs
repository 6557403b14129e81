using System.Diagnostics.CodeAnalysis;

namespace Foundation.Net;

/// <summary>Something that is put together first and then done over a connection, which it does not keep alive.</summary>
public abstract class CommOperation(NetworkComm comm)
{
    private readonly WeakReference<NetworkComm> comm = new(comm);

    internal bool TryGetComm([NotNullWhen(true)] out NetworkComm? target) => comm.TryGetTarget(out target);
}
