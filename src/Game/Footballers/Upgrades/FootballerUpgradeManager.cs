using Dravik.UserProto;
using Engine;
using Foundation.Economy;
using Foundation.Net;
using Game.Accounts;
using Google.Protobuf;

namespace Game.Footballers;

/// <summary>Has the server raise a footballer's level.</summary>
public sealed class FootballerUpgradeManager(
    ZelmoraRequestService requestService, WyxMessageReceiver wyxMessageReceiver, IWyxServiceBackend wyxServiceBackend, ProfileManager profileManager)
{
    /// <returns>Whether the footballer is better now. Whatever the server says about the wallet has arrived there.</returns>
    public async Task<bool> SendUpgradeProductRequest(string productId, CancellationToken cancellation = default)
    {
        var answer = await requestService.RequestAsync<UpgradeProductResponse>(
            new UpgradeProductRequest { ProductId = productId }, RequestTimeOutUtils.None, cancellation: cancellation);
        if (answer is not { ResultType: PendingResultType.Success, Result: { } response })
        {
            // Perhaps it was paid all the same. After a lost connection the next session brings the wallet.
            if (answer.ResultType != PendingResultType.Disconnected) wyxServiceBackend.RequestWalletState();
            return false;
        }
        // First: whoever hears of the better footballer finds the player's new level, too.
        if (response.Success is { WyxOpaqueData.IsEmpty: false } success) UpdateProgression(success.UserProgression);
        return wyxMessageReceiver.TryReceiveMessage(response.Success?.WyxOpaqueData ?? response.Failure?.WyxOpaqueData, response, out _) && response.Success is not null;
    }

    /// <summary>Upgrades bring the player experience.</summary>
    private void UpdateProgression(ByteString progression)
    {
        try
        {
            if (UserProgressionUpdate.Parser.ParseFrom(progression).UserProfileUpdate is { } profile) profileManager.LocalUserProfileManager.UpdateFields(profile.Fields);
        }
        catch (InvalidProtocolBufferException failure)
        {
            // The upgrade is paid and done; the next login brings the whole profile.
            Log.Error($"{nameof(UpgradeProductResponse)} brought a damaged profile: {failure.Message}");
        }
    }
}
