/*
 * Requests the points bank and turns the server's message into a model, with null for anything but
 * a success.
 */
using Foundation.Net;
using Zelmora.Dravik.UserProto;

namespace Game.Progression;

/// <summary>Asks the server for the points bank.</summary>
public sealed class PointsBankNetworkManager(ZelmoraRequestService requestService)
{
    /// <summary>Null when the server did not tell.</summary>
    public async Task<PointsBankModel?> SendGetPointsBankRequest(CancellationToken cancellation)
    {
        var answer = await requestService.RequestAsync<GetPointsBankResponse>(new GetPointsBankRequest(), RequestTimeOutUtils.None, cancellation: cancellation);
        // A cancelled request counts as unanswered, even if an answer has come.
        return cancellation.IsCancellationRequested ? null : ParseGetPointsBankResponse(answer.Result);
    }

    /// <summary>
    /// Static, so that a bank which arrives inside a match's reward can be read the same way
    /// without a request.
    /// </summary>
    public static PointsBankModel? ParseGetPointsBankResponse(GetPointsBankResponse? response) =>
        response?.Success is { } success ? new PointsBankModel(success.CurrentPoints, success.ReplenishTimestamp) : null;
}
