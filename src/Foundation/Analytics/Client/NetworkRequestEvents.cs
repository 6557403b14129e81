using System.Globalization;
using Foundation.Core;

namespace Foundation.Analytics;

public sealed record HttpRequestResponse(string Url, string Method, HttpResponseMessage? ResponseMessage, Exception? Exception);

/// <summary>Gives each request of the analytics clients an id of its own.</summary>
public static class OberranAtomicCounter
{
    private static long counter = long.MinValue;

    public static string GetAtomicId() => Interlocked.Increment(ref counter).ToString(CultureInfo.InvariantCulture);
}

/// <summary>
/// Sends a request and, when asked to, tells the program's events about its start and end. Nobody disposes the answer: who hears of it may read it
/// frames later, and it has come whole, so it holds no connection.
/// </summary>
internal static class NetworkRequestEvents
{
    public static async Task<HttpResponseMessage> Send(HttpClient client, HttpRequestMessage request, bool publish, CancellationToken cancellation = default)
    {
        if (!publish) return await client.SendAsync(request, cancellation);
        var id = OberranAtomicCounter.GetAtomicId();
        var url = request.RequestUri!.ToString();
        EventDispatcher.GlobalInstance.Publish("NetworkRequestStart", id);
        try
        {
            var response = await client.SendAsync(request, cancellation);
            EventDispatcher.GlobalInstance.Publish("NetworkRequestEnd", new HttpRequestResponse(url, "POST", response, null), id);
            return response;
        }
        catch (Exception e)
        {
            EventDispatcher.GlobalInstance.Publish("NetworkRequestEnd", new HttpRequestResponse(url, "POST", null, e), id);
            throw;
        }
    }
}
