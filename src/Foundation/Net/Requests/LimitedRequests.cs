using Engine;
using Google.Protobuf;

namespace Foundation.Net;

/// <summary>Requests for which a server that stays connected but silent holds up nobody for ever.</summary>
public static class LimitedRequests
{
    private const double LimitInSeconds = 30;

    /// <summary>Gives the next message of the type; null when none came.</summary>
    public static async Task<T?> AskAsync<T>(this DravikComm dravikComm, IMessage request, CancellationToken cancellation = default) where T : class
    {
        using var ended = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        try
        {
            return await dravikComm.SendRequestAsync<T>(request, ended.Token).WithTimeout(LimitInSeconds, TimeKind.Unscaled);
        }
        catch (TimeoutException)
        {
            Log.Warning($"The server did not answer {request.Descriptor.Name} within {LimitInSeconds} s.");
            return null;
        }
        finally
        {
            ended.Cancel();
        }
    }
}
