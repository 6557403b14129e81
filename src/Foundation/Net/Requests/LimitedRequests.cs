using Engine;
using Google.Protobuf;

namespace Foundation.Net;

/// <summary>Requests for which a server that stays connected but silent holds up nobody for ever.</summary>
public static class LimitedRequests
{
    public const double LimitInSeconds = 30;

    /// <summary>Gives the answer to this very request; null when none came.</summary>
    public static async Task<T?> AskAsync<T>(this DravikComm dravikComm, IMessage request, CancellationToken cancellation = default) where T : class
    {
        using var ended = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        try
        {
            return await dravikComm.SendRequestWithReplyIdAsync<T>(request, ended.Token, out _).WithTimeout(LimitInSeconds, TimeKind.Unscaled);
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
