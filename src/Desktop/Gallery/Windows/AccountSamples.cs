/*
 * Shows the windows about accounts with made-up values: the choice of environment, the login, two
 * accounts in conflict and the deletion of one. Each class gives the base its window type and its
 * label, and the base's Open passes SetUp to the window manager. The callbacks that are set lead
 * to the inherited Close, so a choice changes no account and only closes the window.
 */
using Engine;
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.App;

namespace Desktop;

public sealed class EnvironmentSample() : WindowSample<EnvironmentSelectorWindow>("Environment")
{
    /// <summary>
    /// The callback drops its argument, so whichever environment is picked, the window just closes.
    /// </summary>
    protected override Task SetUp(EnvironmentSelectorWindow window) => window.SetupAsync(
        new EnvironmentSelectorWindowModel(_ => Close(), BuildEnvironmentRouter.Instance!.Settings, "tls://127.0.0.1:7411", 12));
}

public sealed class LoginSample() : WindowSample<LoginWindow>("Login")
{
    protected override Task SetUp(LoginWindow window) => window.SetupAsync(new LoginWindowData(Close, Close, Close, null, null));
}

public sealed class TwoAccountsSample() : WindowSample<LoginConflictPopup>("Two accounts")
{
    protected override Task SetUp(LoginConflictPopup window) => window.SetupAsync(new LoginConflictPopupData
    {
        OnUseDeviceCallback = Close,
        OnUseCloudCallback = Close,
        DeviceData = new LoginConflictOptionData { Coins = 1500, Cash = 20 },
        CloudData = new LoginConflictOptionData { Coins = 28400, Cash = 365 },
    });
}

public sealed class AccountDeletionSample() : WindowSample<AccountDeletionPopup>("Delete account")
{
    protected override Task SetUp(AccountDeletionPopup window)
    {
        // Result is read at once and must not be null, because the preset is taken from it.
        var preset = GameLoop.Current.Assets.Load<GenericPopupDataLoader>("data/popups").Result!.AccountDeletionRequestPopupData.WithNumber(30);
        return window.SetupAsync(new AccountDeletionPopupData(null, preset, true), new GenericPopupCallbacks(Close, Close, Close));
    }
}
