using Dravik.UserProto;
using Foundation.Core;
using Foundation.Net;

namespace Game.Progression;

/// <summary>Knows the points bank. It asks the server once in a session, and again when the time of a refill has passed or the clock was set back.</summary>
public sealed class PointsBankManager
{
    private readonly PointsBankNetworkManager pointsBankNetworkManager;
    private readonly ServerTimestampConverter serverTimestampConverter;
    private PointsBankState state = new();

    /// <summary>Until the refill, when the server last told.</summary>
    private float toldTimeLeft;

    public PointsBankManager(DravikComm dravikComm, ZelmoraRequestService requestService, ServerTimestampConverter serverTimestampConverter)
    {
        pointsBankNetworkManager = new PointsBankNetworkManager(requestService);
        this.serverTimestampConverter = serverTimestampConverter;
        // Somebody else may play now, or a match has been paid while the line was lost.
        dravikComm.AddMessageListener<CreateSessionResponse>(_ => state = new PointsBankState());
    }

    public async Task<PointsBankState> GetPointsBank()
    {
        // It only grows when somebody sets the clock back. The server may have the same one, and now refills earlier.
        if (GetTimeLeftInSeconds() is var left && (left == 0 || left > toldTimeLeft)) await SendGetPointsBankRequest(CancellationToken.None);
        return state;
    }

    /// <summary>Without an answer the bank stays as it was.</summary>
    public async Task<PointsBankModel> SendGetPointsBankRequest(CancellationToken cancellation)
    {
        if (await pointsBankNetworkManager.SendGetPointsBankRequest(cancellation) is { } model) UpdatePointsBankState(model);
        return state.PointsBank;
    }

    public void UpdatePointsBankState(PointsBankModel model)
    {
        state.SetPointsBankModel(model);
        toldTimeLeft = GetTimeLeftInSeconds();
        GlobalEventDispatcher.Publish(new PrizeRoadEvents.BankUpdated(state));
    }

    /// <summary>Until the bank is refilled; 0 when it has been since.</summary>
    public float GetTimeLeftInSeconds() =>
        (float)Math.Max(0, serverTimestampConverter.ConvertServerTimestampToTimeLeft(state.PointsBank.ReplenishTimestamp));
}
