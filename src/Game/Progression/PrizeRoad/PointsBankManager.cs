using Foundation.Core;
using Foundation.Net;

namespace Game.Progression;

/// <summary>Knows the points bank. It asks the server only when the time of a refill has passed.</summary>
public sealed class PointsBankManager(ZelmoraRequestService requestService, ServerTimestampConverter serverTimestampConverter)
{
    private readonly PointsBankNetworkManager pointsBankNetworkManager = new(requestService);
    private PointsBankState pointsBankState = new();
    private string? owner = UserService.UserData?.UserId;

    /// <summary>The bank of who plays now.</summary>
    private PointsBankState State
    {
        get
        {
            if (owner == UserService.UserData?.UserId) return pointsBankState;
            owner = UserService.UserData?.UserId;
            return pointsBankState = new PointsBankState();
        }
    }

    public async Task<PointsBankState> GetPointsBank()
    {
        if (GetTimeLeftInSeconds() == 0) await SendGetPointsBankRequest(CancellationToken.None);
        return State;
    }

    /// <summary>Without an answer the bank stays as it was.</summary>
    public async Task<PointsBankModel> SendGetPointsBankRequest(CancellationToken cancellation)
    {
        if (await pointsBankNetworkManager.SendGetPointsBankRequest(cancellation) is { } model) UpdatePointsBankState(model);
        return State.PointsBank;
    }

    public void UpdatePointsBankState(PointsBankModel model) => State.SetPointsBankModel(model);

    /// <summary>Until the bank is refilled; 0 when it has been since.</summary>
    public float GetTimeLeftInSeconds() =>
        (float)Math.Max(0, serverTimestampConverter.ConvertServerTimestampToTimeLeft(State.PointsBank.ReplenishTimestamp));
}
