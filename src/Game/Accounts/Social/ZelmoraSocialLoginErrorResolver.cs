using Dravik.UserProto;
using Engine;
using Foundation.Economy;
using Foundation.Ui;
using Google.Protobuf;

namespace Game.Accounts;

/// <summary>Shows the popups of failed logins and links, and lets the player choose between two accounts.</summary>
public sealed class ZelmoraSocialLoginErrorResolver(LoginManager loginManager, Action<bool> onLinkAccount) : ILoginErrorResolver
{
    public Task ResolveLoginFailAsync(SocialLoginError error) => ShowErrorPopupAsync();

    public void ResolveLinkFail(LinkAccountResponse linkAccountResponse) => ResolveLinkFailAsync(linkAccountResponse).Forget();

    private Task ResolveLinkFailAsync(LinkAccountResponse response) => response.ResultCase switch
    {
        LinkAccountResponse.ResultOneofCase.Failure => response.Failure switch
        {
            LinkAccountResponse.Types.FailureReason.Unspecified or
            LinkAccountResponse.Types.FailureReason.InvalidCredentials => ShowErrorPopupAsync(),
            LinkAccountResponse.Types.FailureReason.AlreadyLinked => ShowAlreadyLinkedPopupAsync(),
            _ => Task.CompletedTask,
        },
        LinkAccountResponse.ResultOneofCase.Conflict => ShowConflictPopup(response),
        _ => Task.CompletedTask,
    };

    private static Task ShowErrorPopupAsync() => ShowPopup(GenericPopupDataLoader.Instance.LoginErrorPopupData);

    private static Task ShowAlreadyLinkedPopupAsync() => ShowPopup(GenericPopupDataLoader.Instance.AlreadyLinkedPopupData);

    private static Task ShowPopup(GenericPopupData preset) => GameUIManager.Instance.EnterAsyncWithParameters<GenericPopup>(
        popup => popup.SetupAsync(preset, new GenericPopupCallbacks(() => GameUIManager.Instance.ExitAsync<GenericPopup>().Forget())));

    private Task ShowConflictPopup(LinkAccountResponse response)
    {
        var device = new LoginConflictOptionData
        {
            Coins = unchecked((int)WyxHelper.GetProductAmountInWallet("coin")),
            Cash = unchecked((int)WyxHelper.GetProductAmountInWallet("cash")),
        };
        var data = new LoginConflictPopupData
        {
            OnUseDeviceCallback = OnUseDeviceCallback,
            OnUseCloudCallback = OnUseCloudCallback,
            DeviceData = device,
            CloudData = ReadCloud(response.Conflict.WyxOpaqueData),
        };
        return GameUIManager.Instance.EnterAsyncWithParameters<LoginConflictPopup>(popup => popup.SetupAsync(data));
    }

    private static LoginConflictOptionData ReadCloud(ByteString wyxOpaqueData)
    {
        var products = Wyx.Proto.FromServer.Parser.ParseFrom(wyxOpaqueData).State?.Wallet?.WalletProducts;
        int Amount(string product) => unchecked((int)(products?.FirstOrDefault(p => p.ProductId == product)
            ?.Properties.FirstOrDefault(p => p.PropertyId == "amount")?.Value ?? 0));
        return new LoginConflictOptionData { Coins = Amount("coin"), Cash = Amount("cash") };
    }

    private void OnUseDeviceCallback()
    {
        loginManager.SendForcedLinkRequest(onLinkAccount);
        GameUIManager.Instance.ExitAsync<LoginConflictPopup>().Forget();
    }

    private void OnUseCloudCallback()
    {
        loginManager.UseCloudProgress();
        GameUIManager.Instance.ExitAsync<LoginConflictPopup>().Forget();
    }
}
